import { beforeEach, expect, test, vi } from 'vitest'
import { effectScope } from 'vue'
import { filesOf } from '@/server/api/flow'
import { NoAnswer, Refusal } from '@/server/errors'
import type { FileRecord } from '@/server/files'
import { sendFile, type Sending } from './sendFile'
import { useUploads } from './useUploads'

vi.mock('@/server/api/flow')
vi.mock('./sendFile')

/** Calls to the server that wait for their answer. */
let open: { name: string; sending: Sending; answer: (id: string) => void; fail: (error: Error) => void }[] = []

beforeEach(() => {
  open = []
  vi.mocked(sendFile).mockImplementation(
    ({ name }, sending) =>
      new Promise((resolve, fail) => {
        const call = { name, sending, fail, answer: (id: string) => resolve({ id, name, url: '' }) }
        open.push(call)
        sending.signal.addEventListener('abort', () => fail(new NoAnswer()))
      }),
  )
})

const start = (options?: Parameters<typeof useUploads>[0]) => effectScope().run(() => useUploads(options))!
const files = (...names: string[]) => names.map((name) => new File(['x'], name))
const settled = () => new Promise((resolve) => setTimeout(resolve))

test('sends three files at once, the others as these arrive', async () => {
  const uploads = start()
  uploads.add(files('a', 'b', 'c', 'd'))
  expect(open.map(({ name }) => name)).toEqual(['a', 'b', 'c'])
  expect(uploads.result.value).toBeUndefined()

  open[1]!.answer('2')
  await settled()
  expect(open.map(({ name }) => name)).toEqual(['a', 'b', 'c', 'd'])
  for (const [index, call] of open.entries()) call.answer(String(index + 1))
  await settled()
  expect(uploads.running.value).toBe(false)
  expect(uploads.result.value).toMatchObject({
    relationID: open[0]!.sending.relationID,
    files: [{ id: '1' }, { id: '2' }, { id: '3' }, { id: '4' }],
  })
})

test('a failed file is sent again, unless the server has it already', async () => {
  const uploads = start()
  uploads.add(files('lost', 'refused'))
  open[0]!.fail(new NoAnswer('网络中断，请重试'))
  open[1]!.fail(new Refusal('文件过大'))
  await settled()
  expect(uploads.failed.value.map(({ problem }) => problem)).toEqual(['网络中断，请重试', '文件过大'])

  vi.mocked(filesOf).mockResolvedValue([{ id: '7', name: 'lost', fileSize: 1 } as FileRecord])
  uploads.retry(...uploads.failed.value)
  await settled()
  expect(open.slice(2).map(({ name }) => name)).toEqual(['refused'])
  open[2]!.answer('8')
  await settled()
  expect(uploads.result.value?.files.map(({ id }) => id)).toEqual(['7', '8'])
})

const shot = { id: 'other', name: 'image.jpg', fileSize: 1, url: '' }

/** Opens a relation that has one photo, and removes that photo. */
function takeOff(into: string) {
  const uploads = start({ into, present: [shot] })
  uploads.remove(uploads.items[0]!)
  return uploads
}

/** Starts to upload a photo of the same name, which never gets a response. */
function sending(into: string, removed: boolean) {
  const uploads = start({ into })
  uploads.add(files(shot.name))
  if (removed) uploads.remove(uploads.items[0]!)
  return uploads
}

test.each<[string, (into: string) => ReturnType<typeof start>, number]>([
  ['that was removed', takeOff, 1],
  ['that was removed at an earlier visit', (into) => (takeOff(into), start({ into })), 1],
  ['that was removed on its way', (into) => sending(into, true), 1],
  ['that is not answered yet', (into) => sending(into, false), 1],
  ['of another size', (into) => start({ into }), 2],
])('a retried photo is not taken for one of its name %s', async (into, visit, fileSize) => {
  const uploads = visit(into)
  uploads.add(files(shot.name))
  open.at(-1)!.fail(new NoAnswer())
  await settled()

  vi.mocked(filesOf).mockResolvedValue([{ ...shot, fileSize }])
  uploads.retry(...uploads.failed.value)
  await settled()
  open.at(-1)!.answer('new')
  await settled()
  expect(uploads.result.value?.files.map(({ id }) => id)).toEqual(['new'])
})

test('a file that is removed after it was sent leaves the slot: the others move to a new relation', async () => {
  const uploads = start()
  uploads.add(files('a', 'b', 'c'))
  open[0]!.answer('1')
  open[1]!.answer('2')
  await settled()
  uploads.remove(uploads.items[0]!)
  expect(open[2]!.sending.signal.aborted).toBe(true)
  await settled()

  const again = open.slice(3)
  expect(again.map(({ name }) => name)).toEqual(['b', 'c'])
  for (const call of again) call.answer(call.name)
  await settled()
  expect(uploads.result.value).toMatchObject({
    relationID: again[0]!.sending.relationID,
    files: [{ id: 'b' }, { id: 'c' }],
  })
  expect(again[0]!.sending.relationID).not.toBe(open[0]!.sending.relationID)
})

test.each([
  ['whose answer was lost', new NoAnswer(), true],
  ['that is still on its way', undefined, true],
  ['that was refused', new Refusal('文件过大'), false],
])('removing a file %s moves the others only if it may have arrived', async (_, error, moved) => {
  const uploads = start()
  uploads.add(files('wrong', 'right'))
  if (error) open[0]!.fail(error)
  open[1]!.answer('2')
  await settled()
  uploads.remove(uploads.items[0]!)
  open[2]?.answer('3')
  await settled()
  const { relationID, files: kept } = uploads.result.value!
  expect([relationID !== open[0]!.sending.relationID, kept.map(({ name }) => name)]).toEqual([moved, ['right']])
})

test('nothing more is sent once the screen has been left', async () => {
  const scope = effectScope()
  scope.run(() => useUploads())!.add(files('a', 'b', 'c', 'd'))
  scope.stop()
  await settled()
  expect(open.map(({ name, sending }) => [name, sending.signal.aborted])).toEqual([
    ['a', true],
    ['b', true],
    ['c', true],
  ])
})

test('a file that the user leaves without is not given, though it has arrived by then', async () => {
  for (const into of [undefined, 'photos']) {
    const uploads = start({ into })
    uploads.add(files('late', 'lost'))
    const unfinished = [...uploads.items]
    open.at(-2)!.answer('1')
    await settled()
    uploads.leaveOut(unfinished)
    const removed = [
      { id: '1', name: 'late' },
      { name: 'lost', fileSize: 1 },
    ]
    if (into) expect(uploads.result.value).toMatchObject({ files: [], removed })
    else expect(uploads.result.value).toBeUndefined()
  }
})

test('an existing slot keeps its relation and shows its files', async () => {
  const uploads = start({ into: 'photos', present: [{ id: '1', name: 'old.jpg', url: '' }] })
  uploads.add(files('new.jpg'))
  open[0]!.answer('2')
  await settled()
  uploads.remove(uploads.items[0]!)
  expect(uploads.result.value).toMatchObject({ relationID: 'photos', files: [{ id: '2' }] })
  expect(open).toHaveLength(1)
})
