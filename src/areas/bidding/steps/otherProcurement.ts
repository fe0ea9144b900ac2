/*
 * Turns a table of step codes and titles into one family per step, all with the same loader, key
 * and lines.
 */
import { family, type Family } from '@/records'
import { getSecOtherProcurementById } from '../api'
import { projectNames } from '../values'
import { handOver } from './step'

/** These nine steps use one kind of record. No field tells them apart, only the step code that opens them. */
const kinds = {
  SectionPatrolPriceNotice: '询价公告',
  SectionPatrolPriceGroup: '询价小组组成',
  SectionNegotiationNotice: '谈判公告',
  SectionNegotiationDocument: '谈判文件',
  SectionNegotiatingGroup: '谈判小组组成',
  SectionProcurementDocuments: '采购文件',
  SectionProcurementTeam: '采购小组组成',
  SectionReviewaSignatureFiling: '审签及备案',
  SectionCandidatePublicity: '候选人公示',
}

/**
 * `code` serves as both the directory's last part and the template code, so the two can't drift
 * apart.
 */
const otherProcurement = (code: string, name: string) =>
  family({
    directory: `pageK/SectionManage/${code}`,
    name,
    key: 'sopId',
    details: {
      load: getSecOtherProcurementById,
      pieces: [
        projectNames,
        ['标段名称', 'secName'],
        ['标题', 'sopTitle'],
        ['编号', 'sopCode'],
        ['备注', 'sopRemarks'],
      ],
      task: handOver(name, code),
    },
  })

/**
 * `Object.fromEntries` loses the key names in its type, so the cast restores them. A new step only
 * needs an entry in `kinds`.
 */
export const otherProcurements = Object.fromEntries(
  Object.entries(kinds).map(([code, name]) => [code, otherProcurement(code, name)]),
) as Record<keyof typeof kinds, Family>
