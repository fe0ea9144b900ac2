import type { Page } from 'playwright-core'
import { test } from 'vitest'
import { everyFamily } from '@/areas/trials'
import { actAs, enter } from '../drive'
import { tryApproval, tryDetails } from './details'
import { tryForm } from './form'
import { tryList } from './list'

/** Phones whose last test passed. The next family reuses one, because it has loaded the client's code already. */
const idle: Page[] = []

/** The families are shared among this many test files, because one process can't keep a machine busy. */
const files = 4

// `-t DesignConcept` tries one family, `-t design:` one area.
export function tryShare(file: number) {
  for (const { area, family, trial } of everyFamily.filter((_, index) => index % files === file - 1))
    test.concurrent(`${area}: ${family.directory}`, async ({ onTestFailed }) => {
      const { list, details, form, directory } = family
      const parts = {
        list: list && tryList,
        // Details that need more than an id are opened by their list, unless the trial knows their query.
        details:
          details &&
          (trial.query?.details || !(details.task || (list && (details.read || details.handed)))) &&
          tryDetails,
        approval: details?.task && tryApproval,
        form: form && tryForm,
      }
      const page = idle.pop() ?? (await enter())
      onTestFailed(async () => {
        await page.screenshot({ path: `build/failed/${directory.replaceAll('/', '.')}.png` })
        await page.context().close()
      })
      for (const [name, part] of Object.entries(parts)) {
        if (!part || name in (trial.elsewhere ?? {})) continue
        await part(page, family, trial)
        await actAs(page, 'demo')
      }
      idle.push(page)
    })
}
