import { expect, test } from 'vitest'
import { createSSRApp } from 'vue'
import { renderToString } from 'vue/server-renderer'
import AmountText from './AmountText.vue'
import CardLines from './CardLines.vue'

test.each([
  ['256210000', ['256', '210', '000']],
  ['-1234.56789', ['-1', '234.56789']],
  ['120', ['120']],
  ['120000元', ['120', '000元']],
  ['人工费：120000元\n材料费：3500000元', ['人工费：120000元\n材料费：3500000元']],
  ['约1200000元，以审核为准', ['约1200000元，以审核为准']],
  ['', []],
])('the amount "%s" has a gap before every third digit left of the point', async (text, groups) => {
  const html = await renderToString(createSSRApp(AmountText, { text }))
  expect([...html.matchAll(/<span[^>]*>([^<]*)/g)].map(([, digits]) => digits)).toEqual(groups)
})

test('on a card an amount has its gaps also behind a text, whose own digits get none', async () => {
  const and = { label: '\n投资额：', value: '17613' }
  const html = await renderToString(
    createSSRApp(CardLines, { lines: [{ label: '二季度：', value: '2024年封顶', and }] }),
  )
  expect(html.replace(/<!--.*?-->/g, '')).toMatch(/2024年封顶\n投资额：<span[^>]*><span[^>]*>17<\/span><span[^>]*>613</)
})
