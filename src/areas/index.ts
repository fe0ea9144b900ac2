import { register, type Area } from '@/navigation'
import { screens as shell } from '@/shell'
import { registerApproval } from '@/workflow/approval/parts'

/** Who answers for which screens; the longest beginning wins. The rest of the route table waits for its area. */
const areas: Area[] = [
  { owns: ['pages/', 'pageG/system1/'], load: async () => ({ screens: shell }) },
  { owns: ['pageJ/', 'pageG/TaskProcess/'], load: () => import('@/workflow') },
  { owns: ['pageF/Design/'], load: () => import('./design') },
  {
    owns: [
      'pageD/ContractManage/ContractSigning/ConstructionContract/',
      'pageD/ContractManage/ContractSigning/AgentConstructionContract/',
    ],
    load: () => import('./contracts'),
  },
  { owns: ['pageH/OA/WorkReport/'], load: () => import('./reports') },
  {
    owns: ['pageH/previous/', 'pageH/previous/ProjectRegister', 'pageH/previous/ProjectAssignment'],
    load: () => import('./preconstruction'),
  },
  { owns: ['pageH/previous/Project', 'pageH/previous/ParentProject'], load: () => import('./projects') },
]

export function registerEverything() {
  register(...areas)
  registerApproval(/^ProjectRegister(_JT)?$/, () => import('./preconstruction/approval'))
  registerApproval(/AdvancePay|ProgressPay|RetentionPay|SettlementPay/, () => import('./payments/approval'))
}
