import { dictionary } from '@/records'

export const expertCategory = dictionary('Tarvex_ZJLB')

const matches = (pattern: RegExp) => (value: unknown) => pattern.test(String(value).trim())

/** The check digit of an identity number can be an X. */
export const identityNumber = { test: matches(/^\d+X?$/i), message: '请输入正确的身份证号' }

export const phoneNumber = { test: matches(/^\d+$/), message: '请输入正确的手机号码' }

/** A mobile number, or a fixed line with its area code. */
export const wholePhoneNumber = { ...phoneNumber, test: matches(/^\d{11,12}$/) }
