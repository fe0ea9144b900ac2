/*
 * Gathers the families of the design area and derives their screens from that one list.
 */
import { screensOfArea } from '@/records'
import { DesignCompleted } from './DesignCompleted'
import { DesignConcept } from './DesignConcept'
import { DesignConstruction } from './DesignConstruction'
import { DesignDrawing } from './DesignDrawing'
import { DesignFeasibility } from './DesignFeasibility'
import { DesignGeology } from './DesignGeology'
import { DesignInitial, DesignInitial01 } from './DesignInitial'
import { DesignProposal } from './DesignProposal'
import { DesignProposalRegister } from './DesignProposalRegister'
import { PreProApproval } from './PreProApproval'

/**
 * A new family must be added here, or `screens` is built without it. `DesignInitial01` needs its
 * own entry, since it has a directory of its own.
 */
export const families = [
  PreProApproval,
  DesignProposal,
  DesignProposalRegister,
  DesignFeasibility,
  DesignConcept,
  DesignInitial,
  DesignInitial01,
  DesignConstruction,
  DesignDrawing,
  DesignGeology,
  DesignCompleted,
]
export const screens = screensOfArea(families)
