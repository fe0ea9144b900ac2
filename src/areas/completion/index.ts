/*
 * Collects the three completion record types and derives the area's screens from that one array.
 */
import { screensOfArea } from '@/records'
import { CompletionAcceptanceAll } from './CompletionAcceptanceAll'
import { CompletionFiling } from './CompletionFiling'
import { CompletionHandover } from './CompletionHandover'

export const families = [CompletionAcceptanceAll, CompletionFiling, CompletionHandover]

export const screens = screensOfArea(families)
