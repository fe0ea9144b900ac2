import { expect, test, vi } from 'vitest'
import { updateRectifyPic } from './api'
import approval from './approval'

vi.mock('./api')

test('whoever gets his own finding back passes it on without photos', async () => {
  const record = { qsrId: 'Q1', qsrState: 2, qsrRectifyPic: null, qsrRectifyPicIds: '' }
  const task = { photos: { count: 0 }, record } as any
  expect(approval.check(task)).toBeUndefined()
  await approval.save(record, task)
  expect(updateRectifyPic).not.toHaveBeenCalled()
})
