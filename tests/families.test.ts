import { test } from 'vitest'
import { tried } from '@/areas/trials'
import { actAs, enter } from './drive'
import { tryApproval, tryDetails } from './families/details'
import { tryForm } from './families/form'
import { tryList } from './families/list'

// `-t DesignConcept` tries one family, `-t design:` one area.
for (const { area, family, trial } of tried)
  test.concurrent(`${area}: ${family.directory}`, { timeout: 240_000 }, async ({ onTestFailed }) => {
    const { list, details, form, directory } = family
    const parts = {
      list: list && tryList,
      // Details that read in a way of their own are opened by their list, unless the trial knows their query.
      details: details && (trial.query?.details || !(details.task || (list && details.read))) && tryDetails,
      approval: details?.task && tryApproval,
      form: form && tryForm,
    }
    const page = await enter()
    onTestFailed(async () => {
      await page.screenshot({ path: `build/failed/${directory.replaceAll('/', '.')}.png` })
      await page.context().close()
    })
    for (const [name, part] of Object.entries(parts)) {
      if (!part || name in (trial.elsewhere ?? {})) continue
      await part(page, family, trial)
      await actAs(page, 'demo')
    }
    await page.context().close()
  })
