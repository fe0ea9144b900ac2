import { expect, test } from 'vitest'
import { createSSRApp } from 'vue'
import { renderToString } from 'vue/server-renderer'
import AmountText from './AmountText.vue'

test.each([
  ['256210000', ['256', '210', '000']],
  ['-1234.56789', ['-1', '234.56789']],
  ['120', ['120']],
  ['', []],
])('the amount "%s" has a gap before every third digit left of the point', async (text, groups) => {
  const html = await renderToString(createSSRApp(AmountText, { text }))
  expect([...html.matchAll(/<span[^>]*>([^<]*)/g)].map(([, digits]) => digits)).toEqual(groups)
})
