/*
 * Binds the design area's server endpoints to functions made by `get` and `post`. The families
 * pass these on uncalled, as the `load` of a list or of details, or as the `save` of a form. Lists
 * and saves are made with `post`, and lookups of a single record with `get`.
 */
import { get, post } from '@/server/request'

/**
 * The approval and pre-project proposal endpoints sit under `/pm/v1`, while the others here sit
 * under `/pm/design/v1`, so the prefix can't be factored out for the whole module.
 */
export const getPreProApprovalList = post('/pm/v1/proApproval/getPreProApprovalList')
export const getPreProApprovalById = get('/pm/v1/proApproval/getPreProApprovalById')
export const createOrUpdatePreProApproval = post('/pm/v1/proApproval/createOrUpdatePreProApproval')

export const getDesignProposalList = post('/pm/design/v1/designProposal/getDesignProposalList')
export const getDesignProposalById = get('/pm/design/v1/designProposal/getDesignProposalById')
export const createOrUpdateDesignProposal = post('/pm/design/v1/designProposal/createOrUpdateDesignProposal')

/**
 * Only the save is bound here; `DesignProposalRegister` takes its list and details loaders from
 * `@/server/api/design`.
 */
export const createOrUpdatePreProProposal = post('/pm/v1/proProposal/createOrUpdatePreProProposal')

/**
 * From here to the drawings, each record kind has a list and a save; its family imports the
 * details loader from `@/server/api/design`.
 */
export const getDesignFeasibilityList = post('/pm/design/v1/designFeasibility/getDesignFeasibilityList')
export const createOrUpdateDesignFeasibility = post('/pm/design/v1/designFeasibility/createOrUpdateDesignFeasibility')

export const getDesignConceptList = post('/pm/design/v1/designConcept/getDesignConceptList')
export const createOrUpdateDesignConcept = post('/pm/design/v1/designConcept/createOrUpdateDesignConcept')

export const getDesignInitialList = post('/pm/design/v1/designInitial/getDesignInitialList')
export const createOrUpdateDesignInitial = post('/pm/design/v1/designInitial/createOrUpdateDesignInitial')

export const getDesignConstructionList = post('/pm/design/v1/designConstruction/getDesignConstructionList')
export const createOrUpdateDesignConstruction = post(
  '/pm/design/v1/designConstruction/createOrUpdateDesignConstruction',
)

export const getDesignDrawingList = post('/pm/design/v1/designDrawing/getDesignDrawingList')
export const createOrUpdateDesignDrawing = post('/pm/design/v1/designDrawing/createOrUpdateDesignDrawing')

/**
 * Geology and completed drawings have loaders but no save, matching their families, which have no
 * form.
 */
export const getDesignGeologyList = post('/pm/design/v1/designGeology/getDesignGeologyList')
export const getDesignGeologyById = get('/pm/design/v1/designGeology/getDesignGeologyById')

export const getDesignCompletedList = post('/pm/design/v1/designCompleted/getDesignCompletedList')
export const getDesignCompletedById = get('/pm/design/v1/designCompleted/getDesignCompletedById')
