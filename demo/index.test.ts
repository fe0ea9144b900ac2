import dayjs from 'dayjs'
import { sm2 } from 'sm-crypto-v2'
import { expect, test } from 'vitest'
import { everyFamily } from '../src/areas/trials'
import { flat, type Cell, type Family, type Row } from '../src/records'
import { elsewhere } from '../src/records/elsewhere'
import { dictionariesOf } from '../src/records/env'
import { allPieces, listsOf } from '../src/records/family'
import { platform } from './index'
import { dictionaries } from './server/dictionaries'
import { demoKey } from './server/key'

async function call(path: string, body: Row, token = '') {
  const headers = { token }
  const answer = await platform.request(path, { method: 'POST', headers, body: JSON.stringify(body) })
  return (await answer.json()).data
}

async function logIn(): Promise<string> {
  const uPassword = '04' + sm2.doEncrypt('Demo@2026', demoKey().publicKey, 1)
  return (await call('/api/v1/SystemManage/loginNotCode', { uAccount: 'demo', uPassword })).token
}

/** The first rows of a family's list. A list whose filter is a function is left out. */
async function rowsOf(family: Family, token: string): Promise<Row[]> {
  const [list] = listsOf(family)
  if (!list || list.filter instanceof Function) return []
  const answer = await call(list.load.path, { ...list.filter, page: 1, size: 100 }, token)
  return answer?.[list.dialect?.rows ?? ''] ?? answer ?? []
}

test('the platform starts with every area', async () => {
  const answer = await platform.request('/api/v1/SystemManage/GetConfigValuesByCodes?codes=menu')
  expect(await answer.json()).toMatchObject({ success: true })
})

test('it has every dictionary that a family names', () => {
  const named = everyFamily.flatMap(({ family }) => Object.values(dictionariesOf).flatMap((of) => of(family)))
  expect([...new Set(named)].filter((code) => !(code in dictionaries || code in elsewhere))).toEqual([])
})

/** What the screens show of a record, by label: "计划开工时间：" stands under "计划开工". */
function shownOf({ list, details }: Family, row: Row): Row {
  const cells = [
    ...(list?.lines ?? []),
    ...allPieces(details?.pieces).filter((piece): piece is Cell => Array.isArray(piece)),
  ]
  const plain = (label: unknown) => String(label).replace(/[：:\s]|[(（].*|时间|日期/g, '')
  return Object.fromEntries(
    cells.flatMap(([label, source]) =>
      typeof source === 'string' && row[source] ? [[plain(label), row[source]]] : [],
    ),
  )
}

function contradictionsIn(shown: Row): string[] {
  const found: string[] = []
  const inOrder = (first: string, second: string) => {
    if (String(shown[first]).slice(0, 10) > String(shown[second]).slice(0, 10)) found.push(`${second} before ${first}`)
  }
  for (const begin of Object.keys(shown).filter((label) => /开始$|开工$/.test(label)))
    for (const end of ['结束', '完成', '竣工', '完工'].map((end) => begin.replace(/开始$|开工$/, end)))
      if (shown[end]) inOrder(begin, end)
  if (shown.签订 && shown.计划开工) inOrder('签订', '计划开工')
  if (shown.总工期 && shown.计划开工) {
    const days = dayjs(shown.计划竣工).diff(shown.计划开工, 'day') + 1
    if (shown.总工期 !== days) found.push(`${shown.总工期} days last ${days}`)
  }
  if (shown.本期申请金额 > shown.合同金额) found.push('a payment above its contract')
  return found
}

test('no sample record contradicts itself', async () => {
  const token = await logIn()
  const found = new Set<string>()
  for (const { family } of everyFamily)
    for (const row of await rowsOf(family, token))
      for (const contradiction of contradictionsIn(shownOf(family, row))) found.add(`${family.name}: ${contradiction}`)
  expect([...found]).toEqual([])
})

test('a new record stands in the list of its form', async () => {
  const token = await logIn()
  for (const { family } of everyFamily) {
    const { form, code, key, directory } = family
    if (!form || !(await rowsOf(family, token)).length) continue
    const fields = flat(form.fields).flatMap((field) => {
      if (field.kind === 'rows') return [[field.field, []]]
      return field.kind === 'text' ? [[field.field, '']] : []
    })
    const id = await call(form.save.path, { ...Object.fromEntries(fields), ...form.initial, tCode: code }, token)
    expect(
      (await rowsOf(family, token)).map((row) => row[key]),
      directory,
    ).toContain(id)
  }
})
