/*
 * Holds the acceptance stages as data and turns each into details or form fields. `piecesOf` and
 * `fieldsOf` take the same `Stage` and emit heading, persons, others, remark and files in the same
 * order, so a change to the table reaches both views.
 */
import { input, type Cell, type Field, type Piece } from '@/records'

/**
 * The strings other than labels are field names of the acceptance record, so they must be unique
 * across stages; a repeated one would make two stages overwrite each other.
 */
interface Stage {
  name: string
  /** Participants who are chosen from the users. `asked` is the form's label, where it differs from `role`. */
  persons: [role: string, id: string, name: string, asked?: string][]
  /** Participants whose names are typed in. */
  others: [role: string, field: string][]
  remark: string
  /**
   * The details read the files by `relation` alone; the form needs `ids` as well.
   */
  files: [relation: string, ids: string]
}

/** All stages are fields of one record, so they are approved together. */
export const stages: Stage[] = [
  {
    name: '预验收',
    persons: [
      ['监理总监', 'caaOneSunitUid', 'caaOneSunitUname'],
      ['勘探单位负责人', 'caaOneExplorationUid', 'caaOneExplorationUname'],
      ['设计单位负责人', 'caaOneDesignUid', 'caaOneDesignUname'],
      ['施工单位负责人', 'caaOneConstructionUid', 'caaOneConstructionUname'],
    ],
    others: [
      ['技术负责人', 'caaOneTechnology'],
      ['相关技术人员', 'caaOneRtechnology'],
      ['物业单位负责人', 'caaOneProperty'],
      ['监督人员', 'caaOneSupervision'],
    ],
    remark: 'caaOneRemark',
    files: ['caaOneFile', 'caaOneFileIds'],
  },
  {
    name: '初步验收',
    persons: [
      ['项目部负责人', 'caaTwoPleaderUid', 'caaTwoPleaderUname'],
      ['监理单位负责人', 'caaTwoSunitUid', 'caaTwoSunitUname'],
      ['勘探单位负责人', 'caaTwoExplorationUid', 'caaTwoExplorationUname', '勘察单位负责人'],
      ['设计单位负责人', 'caaTwoDesignUid', 'caaTwoDesignUname'],
      ['施工单位负责人', 'caaTwoConstructionUid', 'caaTwoConstructionUname'],
    ],
    others: [
      ['技术负责人', 'caaTwoTechnology'],
      ['相关技术人员', 'caaTwoRtechnology'],
      ['物业单位负责人', 'caaTwoProperty'],
      ['监督人员', 'caaTwoSupervision'],
    ],
    remark: 'caaTwoRemark',
    files: ['caaTwoFile', 'caaTwoFileIds'],
  },
  {
    name: '正式验收',
    persons: [
      ['地区统建室负责人', 'caaThreeResponsibleUid', 'caaThreeResponsibleUname'],
      ['项目部负责人', 'caaThreePleaderUid', 'caaThreePleaderUname'],
      ['监理单位负责人', 'caaThreeSunitUid', 'caaThreeSunitUname'],
      ['勘探单位负责人', 'caaThreeExplorationUid', 'caaThreeExplorationUname', '勘察单位负责人'],
      ['设计单位负责人', 'caaThreeDesignUid', 'caaThreeDesignUname'],
      ['施工单位负责人', 'caaThreeConstructionUid', 'caaThreeConstructionUname'],
    ],
    others: [
      ['技术负责人', 'caaThreeTechnology'],
      ['相关技术人员', 'caaThreeRtechnology'],
      ['物业单位负责人', 'caaThreeProperty'],
      ['监督人员', 'caaThreeSupervision'],
    ],
    remark: 'caaThreeRemark',
    files: ['caaThreeFile', 'caaThreeFileIds'],
  },
]

/**
 * The user's id is skipped, since the details show names: ['监理总监', 'caaOneSunitUid',
 * 'caaOneSunitUname'] becomes ['监理总监', 'caaOneSunitUname']. The rows of `others` are already pairs
 * of label and field, so they pass through unchanged.
 */
export const piecesOf = ({ name, persons, others, remark, files: [relation] }: Stage): Piece[] => [
  { kind: 'heading', text: name },
  ...persons.map(([role, , name]): Cell => [role, name]),
  ...others,
  ['备注', remark],
  { kind: 'files', label: '附件', relation },
]

/**
 * One choice of a user fills two fields, the id from `uId` and the name from `uName`. `asked`
 * falls back to `role`: in the second stage the form says '勘察单位负责人：' where the details say
 * '勘探单位负责人', and the other persons there have the same wording in both. No stage field is marked
 * as required, so a record can be saved before the later stages have taken place.
 */
export const fieldsOf = ({ name, persons, others, remark, files: [relation, ids] }: Stage): Field[] => [
  input.heading(name),
  ...persons.map(([role, id, name, asked = role]) =>
    input.user(`${asked}：`, { [id]: 'uId', [name]: 'uName' }, { picker: 'any' }),
  ),
  ...others.map(([role, field]) => input.text(`${role}：`, field)),
  input.area('备注：', remark, { placeholder: '请输入备注' }),
  input.upload('附件上传：', { relation, ids }),
]
