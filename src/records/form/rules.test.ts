import { expect, test } from 'vitest'
import { flat, input } from './input'
import { faultOf } from './rules'

test('a required day that was never set is missing, but no name that looks like one', () => {
  const [day, name] = flat([
    input.day('日期', 'vDate', { required: '日期不能为空！' }),
    input.text('编号', 'vCode', { required: '编号不能为空！' }),
  ])
  const env = { names: {}, config: {}, query: {}, state: {}, whole: {} }
  expect(faultOf(day!, { vDate: '0001-01-01T00:00:00' }, env)).toBe('日期不能为空！')
  expect(faultOf(day!, { vDate: '2026-03-05' }, env)).toBe('')
  expect(faultOf(name!, { vCode: '0001-01-02' }, env)).toBe('')
})
