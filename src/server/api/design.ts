import { get, post } from '@/server/request'

export const getPreProProposalList = post('/pm/v1/proProposal/getPreProProposalList')
export const getPreProProposalById = get('/pm/v1/proProposal/getPreProProposalById')

export const getDesignFeasibilityById = get('/pm/design/v1/designFeasibility/getDesignFeasibilityById')
export const getDesignConceptById = get('/pm/design/v1/designConcept/getDesignConceptById')
export const getDesignInitialBydiId = get('/pm/design/v1/designInitial/getDesignInitialBydiId')
export const getDesignConstructionBydcId = get('/pm/design/v1/designConstruction/getDesignConstructionBydcId')
export const getDesignDrawingById = get('/pm/design/v1/designDrawing/getDesignDrawingById')
