/*
 * Binds the claim and award ticket endpoints: lists are fetched with POST, single records with
 * GET.
 */
import { get, post } from '@/server/request'

export const getPcClaimList = post('/pm/claim/v1/pcClaim/getPcClaimList')
export const getPcClaimById = get('/pm/claim/v1/pcClaim/getPcClaimById')

export const getPcAwardTicketList = post('/pm/claim/v1/awardTicket/getPcAwardTicketList')
export const getPcAwardTicketById = get('/pm/claim/v1/awardTicket/getPcAwardTicketById')
