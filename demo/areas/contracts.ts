import { refuse, type Answers } from '../answers'

const yesOrNo = ['conSup', 'conSupIsChangeMoney', 'conSupIsChangeDuration', 'conConsortium', 'conMultiSubject', 'conPb']
const words: Record<string, string> = { 0: '否', 1: '是' }

export default {
  /** The forms send yes and no as 1 and 0; a contract that is read has them in words. */
  'GET /pm/v1/contract/getContractByConId'({ conId }, { records }) {
    const contract = { ...(records.find(conId)?.row ?? refuse('合同不存在或已被删除')) }
    for (const field of yesOrNo) contract[field] = words[contract[field]] ?? contract[field]
    if (contract.conSup !== '是') contract.conSupIsChangeMoney = '否'
    for (const direction of ['conSupChangeMonType', 'conSupChangeDurType']) contract[direction] ||= '1'
    return contract
  },
} satisfies Answers
