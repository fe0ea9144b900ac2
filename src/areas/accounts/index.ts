import { screensOfArea } from '@/records'
import { BankAccount } from './BankAccount'
import { BankAccountChange } from './BankAccountChange'

export const families = [BankAccount, BankAccountChange]
export const screens = screensOfArea(families)
