import { expect, test, vi } from 'vitest'
import { filesOf, getfilerelationlist } from '@/server/api/flow'
import { byteFormat, filesOnce, loadAttachmentGroups } from './groups'

vi.mock('@/server/api/flow')

const answer = (data: object) => vi.mocked(getfilerelationlist).mockResolvedValue(data as any)

test('groups a record’s files by their origin, those of the form first', async () => {
  answer({
    FileRelationid: 'form',
    Relationids: ['audit', 'empty'],
    Actityinfos: [
      { actionName: '审核', relationDd: 'audit' },
      { actionName: '审批', relationDd: 'empty' },
      { actionName: '审核', relationDd: 'audit' },
    ],
  })
  vi.mocked(filesOf).mockResolvedValue([
    { id: '1', relationid: 'audit' },
    { id: '2', relationid: 'form' },
  ] as any)

  const groups = await loadAttachmentGroups('42')
  expect(getfilerelationlist).toHaveBeenCalledWith({ request: '42' })
  expect(filesOf).toHaveBeenCalledWith(['audit', 'empty', 'form'])
  expect(groups.map(({ actionName, file }) => [actionName, file.map(({ id }) => id)])).toEqual([
    ['表单附件', ['2']],
    ['审核', ['1']],
    ['审核', ['1']],
  ])
})

test('a relation that two places of a screen show is asked for once, and again after a failure', async () => {
  const rows = [
    { id: '1', relationid: 'audit' },
    { id: '2', relationid: 'form' },
  ] as any[]
  vi.mocked(filesOf).mockReset().mockRejectedValueOnce(new Error('查询失败')).mockResolvedValue(rows)
  const read = filesOnce()
  await expect(read(['form'])).rejects.toThrow('查询失败')
  const [all, form] = await Promise.all([read(['audit', 'form']), read(['form'])])
  expect([all, form]).toEqual([rows, [rows[1]]])
  expect(vi.mocked(filesOf).mock.calls).toEqual([[['form']], [['audit', 'form']]])
})

test('asks for no files where a record has none', async () => {
  vi.mocked(filesOf).mockClear()
  answer({ FileRelationid: null, Relationids: null, Actityinfos: null })
  expect(await loadAttachmentGroups('42')).toEqual([])
  expect(filesOf).not.toHaveBeenCalled()
})

test.each([
  [0, '0B'],
  [100, '100B'],
  [102, '102B'],
  [103, '0.10KB'],
  [500, '0.49KB'],
  [1023, '1KB'],
  [1536, '1.50KB'],
  [104857, '102.40KB'],
  [1048576, '1MB'],
  [200 * 1048576, '0.20GB'],
  [1073741824, '1GB'],
])('writes %d bytes as %s', (bytes, text) => expect(byteFormat(bytes)).toBe(text))
