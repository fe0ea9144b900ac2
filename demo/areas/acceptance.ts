/*
 * Supplies field values for sample acceptance records at three stages, whose keys share one path
 * and end in 01, 02 or 03. Values that all stages need sit in one common set, spread first so that
 * a stage's own entry of the same name would win. Once the records exist, the array under the 01
 * key is sorted in place, newest first.
 */
import type { FamilySamples, Samples, World } from '../area'
import { moment } from '../records/random'
import { nameOf } from '../records/roles'
import type { Make } from '../records/words'
import { users } from '../server/people'
import { contractor, naming, supervisor } from './contracts/works'

const stage = 'pageF/Construction/ConAcceptanceItems/ConAcceptance'

/**
 * Ages count days back from today, so a positive number gives an earlier date. With -5, a record
 * 30 days old gets the date of 25 days ago, five days after the record itself.
 */
const daysBefore =
  (days: number): Make =>
  ({ age }) =>
    moment(age + days)

const common: FamilySamples['words'] = {
  caDate: daysBefore(-5),
  caBuilder: nameOf('施工'),
  caStaffs: ['陈晓峰、周强、吴芳', '刘洋、孙丽、张伟'],
}

export const samples: Samples = {
  [`${stage}01`]: {
    words: {
      ...common,
      caContent: [
        '主体结构及装饰装修工程已完成，自检合格，申请组织预验收。',
        '机电安装各系统调试完毕，资料齐全，申请预验收。',
      ],
    },
  },
  [`${stage}02`]: {
    words: {
      ...common,
      ...naming(contractor, 'caApplicant', 'caApplicantName'),
      caConMoney: ({ contract }) => contract.conMoneyTotal,
      caContent: ['合同约定的工程内容已全部完成，预验收提出的问题已整改闭合，申请完工验收。'],
      caAcceptance: ['01,02,03,04', '01,02,03,04,05', '01,04'],
      // The liable person is the first user whose `cId` equals the company's, and stays undefined
      // if the company has no user.
      compAccepCompanys: (subject) =>
        [contractor(subject), supervisor(subject)].map(({ cId, cType, cName }) => ({
          id: subject.dice.digits(8),
          cId,
          cType,
          cName,
          cacPersonLiable: users.find((user) => user.cId === cId)?.uName,
          cacTelephone: `138${subject.dice.digits(8)}`,
        })),
    },
  },
  [`${stage}03`]: {
    words: {
      ...common,
      caContent: ['工程已按设计文件和合同约定建成，消防、规划等专项验收均已通过，申请竣工验收。'],
      caInformation: ['01,02,03', '01,02'],
      caContractorPromiseText: ['所报资料真实、完整，工程质量符合设计文件和规范要求。'],
      caSupervisorPromiseText: ['已核查竣工资料和工程实体，质量评估合格，同意报验。'],
    },
  },
}

/** Sorts the acceptances by time, so that the list of all types doesn't show them grouped by stage. */
export const prepare = ({ records }: World) =>
  void records.rows(`${stage}01`).sort((one, other) => other.caCreateTime.localeCompare(one.caCreateTime))
