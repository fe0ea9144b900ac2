import { expect, test } from 'vitest'
import { DesignConcept } from '@/areas/design/DesignConcept'
import { approve, enter, fileRecord, storedRecord } from './drive'

test('the shared hands take a record from its form through every step of its flow', async () => {
  const page = await enter()
  const { id } = await fileRecord(page, DesignConcept, { typed: { dcName: '图书馆概念方案' } })
  const steps: number[] = []
  await approve(page, id, async (step) => steps.push(step))
  expect(steps).toEqual([0, 1])
  expect(await storedRecord(DesignConcept, id)).toMatchObject({ dcName: '图书馆概念方案', dcState: 7 })
})
