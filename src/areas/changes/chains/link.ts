import { kept, input, type Cell, type Family, type Piece } from '@/records'
import { changeRecord, type ChangeRecord } from '../changeRecord'
import { contractOn, project } from '../fields'

/** In the chains a number 0 reads "0". */
const keepingZero = ([label, value, format = kept, options]: Cell): Cell => [label, value, format, options]
const piece = (piece: Piece) => (Array.isArray(piece) ? keepingZero(piece) : piece)

type Link = Omit<ChangeRecord, 'list'> & { list: Omit<ChangeRecord['list'], 'title'> }

/** A record of a chain. Its screens begin with project and contract, and its form ends with the attachments. */
export const link = ({ list, details, form, ...kind }: Link): Family =>
  changeRecord({
    ...kind,
    list: { ...list, title: 'pName', lines: [['合同名称：', 'conName'], ...list.lines.map(keepingZero)] },
    details: { ...details, pieces: [['项目名称', 'pName'], ['合同名称', 'conName'], ...details.pieces.map(piece)] },
    form: { ...form, fields: [project, contractOn('plain'), ...form.fields, input.attachments()] },
  })
