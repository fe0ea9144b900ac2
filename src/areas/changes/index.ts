/*
 * Gathers the record types of the changes area, both the standalone ones and the three chains, and
 * derives the area's screens from them.
 */
import { screensOfArea } from '@/records'
import { ConDcBudget, ConDco } from './chains/designChange'
import { ConEnBudget, ConEncr, ConEnis, ConEnVerify } from './chains/negotiation'
import { ConSvcr, ConSvis, ConSvVerify } from './chains/onSiteVisa'
import { ChangeApply } from './ChangeApply'
import { ChangeFeeApply } from './ChangeFeeApply'
import { ConEcm } from './ConEcm'
import { ContactList } from './ContactList'
import { VisaFeeApply } from './VisaFeeApply'
import { VisaRecord } from './VisaRecord'

/**
 * A record type has to be listed here to get screens from this module; importing it isn't enough.
 */
export const families = [
  ContactList,
  ConEcm,
  ChangeApply,
  ChangeFeeApply,
  VisaRecord,
  VisaFeeApply,
  ConDco,
  ConDcBudget,
  ConEnis,
  ConEnBudget,
  ConEnVerify,
  ConEncr,
  ConSvis,
  ConSvVerify,
  ConSvcr,
]
export const screens = screensOfArea(families)
