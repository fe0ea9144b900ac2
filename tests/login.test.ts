import { expect, test } from 'vitest'
import { openClient, signIn } from './app'

test('signIn leads to the menus', async () => {
  const page = await signIn('demo')
  expect(await page.locator('[data-router="DesignConcept"]').count()).toBeGreaterThan(0)
})
