import { kept, input, type Cell, type Family, type Piece } from '@/records'
import { changeRecord, type ChangeRecord } from '../changeRecord'
import { contractOn, project } from '../fields'

/** Makes `kept` a line's default format, so that the number 0 shows as "0" and not as empty. */
const keepingZero = ([label, value, format = kept, options]: Cell): Cell => [label, value, format, options]
const piece = (piece: Piece) => (Array.isArray(piece) ? keepingZero(piece) : piece)

type Link = Omit<ChangeRecord, 'list'> & { list: Omit<ChangeRecord['list'], 'title'> }

/**
 * One record in a chain of change records, where each refers to the one before. This adds project and contract at the
 * top of its screens, and the attachments at the end of its form.
 */
export const link = ({ list, details, form, ...kind }: Link): Family =>
  changeRecord({
    ...kind,
    list: { ...list, title: 'pName', lines: [['合同名称：', 'conName'], ...list.lines.map(keepingZero)] },
    details: { ...details, pieces: [['项目名称', 'pName'], ['合同名称', 'conName'], ...details.pieces.map(piece)] },
    form: { ...form, fields: [project, contractOn('plain'), ...form.fields, input.attachments()] },
  })
