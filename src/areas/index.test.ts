/*
 * Checks the definitions of all families against the route table, the menus, the task tables and
 * each other. At the top it registers and loads every area once, and the tests then only read the
 * collected paths, families and tasks. Most tests gather the offenders and compare them with an
 * empty list or with the known exceptions, so a failure prints what is wrong. One test goes
 * further and runs the paging of each list against made-up records.
 */
import { existsSync } from 'node:fs'
import { describe, expect, test, vi } from 'vitest'
import { candidatesFor } from '@/navigation/registry'
import { routes } from '@/navigation/route-table'
import { flat, screensOfArea, type Family, type ListDefinition, type Piece, type Row } from '@/records'
import { allPieces, detailsFile, listsOf } from '@/records/family'
import type { SingleField } from '@/records/form/field'
import { fieldsOf } from '@/records/form/input'
import { isEntry, keyOf } from '@/records/form/rules'
import { useRows } from '@/records/list/rows'
import type { Label } from '@/records/types'
import { flatTable, groupedTable, systemTable } from '@/shell/menus'
import { deploymentTable, TaskCenter } from '@/workflow/task-table'
import { areas, registerEverything } from '.'
import { everyFamily, stated } from './trials'

// Has to come before the tests, because candidatesFor is asked below which registered areas claim
// a path.
registerEverything()

/**
 * Awaited at the top level, so that the screens are there before the first test runs. One area
 * that fails to load therefore fails the whole file.
 */
const loaded = await Promise.all(Object.entries(areas).map(async ([name, { load }]) => ({ name, ...(await load()) })))
/**
 * Keeps one entry for each pair of area and path. A path that two areas export appears twice,
 * which the test for duplicates relies on.
 */
const exported = loaded.flatMap(({ name, screens }) => Object.keys(screens).map((path) => ({ name, path })))
const families = everyFamily.map(({ family }) => family)
const tasks = [...TaskCenter, ...deploymentTable]

/** A screen that has loaded no dictionaries. */
const env = { names: {}, config: {}, query: {}, state: {}, lookups: {}, complete: async () => {} }

/**
 * Gives each occurrence after the first: a, b, a, a becomes a, a. A list without repeats gives an
 * empty one.
 */
const twice = (paths: string[]) => paths.filter((path, index) => paths.indexOf(path) !== index)
/**
 * Builds a path in the form that the task tables use for `url`, so the two can be compared as
 * strings.
 */
const detailsOf = (family: Family) => `${family.directory}/${detailsFile(family)}`

describe('a screen', () => {
  test('of the route table has its view', () => {
    const drawn = new Set(exported.map(({ path }) => path))
    // This direction finds routes that no area draws. The opposite one, screens without a route,
    // is checked further down, where some are allowed.
    expect([...routes.keys()].filter((path) => !drawn.has(path))).toEqual([])
  })

  test("is found in its area: the area's `owns` has its beginning", () => {
    // `includes` compares by identity, so the registry has to give back the very objects held in
    // `areas`, not copies.
    expect(exported.filter(({ name, path }) => !candidatesFor(path).includes(areas[name]!))).toEqual([])
  })

  test('belongs to one area, and to one family', () => {
    expect(twice(exported.map(({ path }) => path))).toEqual([])
    // Each family is turned into screens on its own. In a single call for all of them, equal paths
    // would fall together as one key of the result and the duplicate would go unseen.
    expect(twice(families.flatMap((family) => Object.keys(screensOfArea([family]))))).toEqual([])
  })

  test('stands in the route table, unless it is a submission or a picker that the engine adds', () => {
    const added = everyFamily.flatMap(({ family: { directory, form }, trial }) => {
      // A field without a screen of its own gives an empty array, which flatMap drops, so that no
      // path ends in "undefined".
      const pickers = fieldsOf(form).flatMap((field) => ('screen' in field && field.screen) || [])
      // Only a family with a form gets the submission files and pickers. Further screens have to
      // be stated in the family's trial under `odd`.
      const files = [...(form ? ['submit', 'nextxiangmu', ...pickers] : []), ...(trial.odd?.screens ?? [])]
      return files.map((file) => `${directory}/${file}`)
    })
    expect(exported.filter(({ path }) => !routes.has(path) && !added.includes(path))).toEqual([])
  })
})

describe('a row', () => {
  test('of the menus leads to a screen of the route table', () => {
    // Flattening the values of a menu takes single rows as well as groups of rows, so the
    // differently built tables end up as one list.
    const items = [flatTable, ...groupedTable, ...systemTable].flatMap((menu) => Object.values(menu).flat())
    // The platform grants this one function although no client has a screen for it.
    const lost = items.filter(({ router, url }) => !routes.has(url) && router !== 'EvaluationRankingAccount')
    expect(lost).toEqual([])
  })

  test('of the task tables leads to a screen of the route table', () => {
    expect(tasks.filter(({ url }) => !routes.has(url))).toEqual([])
  })

  test("of the task tables leads to details that read the record by the task's id", () => {
    // Details without an `id` setting count as reading by entityID, while any other name there
    // rules them out. Without details the first half is already falsy, so `details.id` is never
    // reached.
    const reads = ({ details }: Family) => (details?.load || details?.read) && (details.id ?? 'entityID') === 'entityID'
    const readers = new Set(families.filter(reads).map(detailsOf))
    expect(tasks.filter(({ url }) => !readers.has(url))).toEqual([])
  })

  test('of the menus leads to every list, and one of the task tables to all details with a task', () => {
    // Gives the directories of the wanted families to which none of the urls leads.
    const missing = (urls: string[], wanted: (family: Family) => unknown) =>
      families.filter(wanted).flatMap(({ directory }) => {
        // The slash matters: without it, a url under InvFundRelease01 would also count as leading
        // to InvFundRelease.
        const isLed = urls.some((url) => url.startsWith(`${directory}/`))
        return isLed ? [] : [directory]
      })
    const items = [flatTable, ...groupedTable, ...systemTable].flatMap((menu) => Object.values(menu).flat())
    // A list without an index route is left out, since no menu row could lead to it.
    const listed = missing(
      items.map(({ url }) => url),
      ({ directory, list }) => list && routes.has(`${directory}/index`),
    )
    // The platform's menus lack the changes of bidding plans, which are only reached from a task.
    expect(listed).toEqual(['pageK/SectionManage/BiddingPlanChange'])
    // Any url in the family's directory is enough here; that a task leads to the right details is
    // tested above.
    const withTask = missing(
      tasks.map(({ url }) => url),
      ({ details }) => details?.task,
    )
    expect(withTask).toEqual([])
  })
})

// The demo platform accepts whatever a definition says, so these tests check it against the hand-written tables.
describe('a family', () => {
  test("has the task table's code, or states another as `odd` in its area's trials.ts", () => {
    const strays = everyFamily.flatMap(({ family, trial }) => {
      const rows = tasks.filter(({ url }) => url === detailsOf(family))
      // A family without a task row must use its directory's name, or, as an edition, the code of another row.
      const known = rows.length
        ? rows.map(({ tcode }) => tcode)
        : [family.directory.split('/').at(-1), ...tasks.map(({ tcode }) => tcode)]
      // The code counts only for a family with a form. InvFundRelease has none, so only its
      // templatecode is compared. The filter below skips whatever is undefined.
      const codes = { code: family.form && family.code, templatecode: family.details?.task?.templatecode }
      return (['code', 'templatecode'] as const)
        .filter((name) => codes[name] && !known.includes(codes[name]) && codes[name] !== trial.odd?.[name])
        .map((name) => `${family.directory}: ${name} ${codes[name]}`)
    })
    expect(strays).toEqual([])
  })

  test('lists each record once, even if a request without a page brings them all', async () => {
    // Replaces the browser's storage with an empty one, in which every key reads as null.
    vi.stubGlobal('localStorage', { getItem: () => null })
    // The number is no multiple of ten: pages of 10 hold 10, 10 and 3, so the last, partly filled
    // page is tested too.
    const records = Array.from({ length: 23 }, (_, id) => ({ id }))

    // Runs one list from the given start to its end and gives the number of rows it then shows.
    // Too many mean that records were repeated, too few that paging stopped early.
    async function shown(list: ListDefinition, moment: 'first' | 'search' | 'refresh') {
      // A list's dialect can rename the members for page and size, and can name the one that wraps
      // the rows. The made-up answer follows it, so each list is tested with its own kind of
      // request.
      const { page = 'page', size = 'size', rows } = list.dialect ?? {}
      const answer = async (body: Row) => {
        // Pages count from 1: page 3 with size 10 cuts from 20 to 30 and gives the last three
        // records. A request without a page gets all 23.
        const found = body[page] ? records.slice((body[page] - 1) * body[size], body[page] * body[size]) : records
        return rows ? { [rows]: found } : found
      }
      // The made-up records have only an id, so a list's own key would find nothing in them. A
      // list without `distinct` stays without it.
      const distinct = list.distinct && 'id'
      const load = answer as unknown as ListDefinition['load']
      // The filter and sifting are switched off, because they look for fields that these records
      // lack.
      const paged = useRows({ ...list, filter: {}, sifted: false, distinct, load }, env, {})
      await paged[moment]()
      // The limit of four turns ends the loop even for a list that never reports its end. With
      // pages of 10, two turns after the start are enough for 23 records.
      for (let turn = 0; turn < 4 && !paged.ended.value; turn++) await paged.next()
      return paged.rows.value.length
    }

    // Each way of starting gets a fresh list, so no rows are left over from the one before. A list
    // with 'first' paging has to stop at its first 10 rows.
    for (const { family } of everyFamily)
      for (const list of listsOf(family))
        for (const moment of ['first', 'search', 'refresh'] as const)
          expect(await shown(list, moment), `${family.directory}, ${moment}`).toBe(list.paging === 'first' ? 10 : 23)
  })

  test('saves where it reads', () => {
    // Collects the paths of the loaders for the list, the details and the editing. A missing
    // loader, or one without a path, adds nothing.
    const reads = ({ list, details, form }: Family) =>
      [list?.load, details?.load, form?.edit?.load].flatMap((load) => load?.path ?? [])
    // Cuts off the last part and ignores case: /pm/v1/selectionRecord/getSecSelectionRecordById
    // becomes /pm/v1/selectionrecord/.
    const service = (path: string) => path.replace(/[^/]*$/, '').toLowerCase()
    // A family without a form saves nothing, and one without a known read path offers nothing to
    // compare, so both are left out.
    const plain = everyFamily.flatMap(({ family }) => (family.form && reads(family).length ? [family] : []))
    const strays = plain.filter((family) => {
      const { path } = family.form!.save
      // Families may share a save path only if they also share a read path with at least one of
      // the others. This catches a path copied from a neighbour within the same service, which the
      // comparison of services alone would let through.
      const sharing = plain.filter((other) => other !== family && other.form!.save.path === path)
      const readsAlike = (other: Family) => reads(other).some((read) => reads(family).includes(read))
      return !reads(family).map(service).includes(service(path)) || (sharing.length && !sharing.some(readsAlike))
    })
    expect(strays.map(({ directory, form }) => `${directory}: save ${form!.save.path}`)).toEqual([])
  })

  test('names the same field wherever its form and its details have the same label', () => {
    // Makes labels comparable despite spaces, colons and full-width brackets: the form's "会议开始时间："
    // equals "会议开始时间" in the details. Only the first bracket of each kind is replaced.
    const plain = (label: Label) =>
      String(label)
        .replace(/[\s:：]/g, '')
        .replace('（', '(')
        .replace('）', ')')
    const strays = families.flatMap(({ directory, form, details }) => {
      const lines = allPieces(details?.pieces).filter((piece) => Array.isArray(piece))
      return fieldsOf(form)
        .filter(isEntry)
        .flatMap((field) => {
          // A tree field is compared by the member that holds the chosen name, if it has one,
          // since details show names and not ids.
          const entered = field.kind === 'tree' ? (field.named ?? field.field) : keyOf(field)
          // Several lines may carry the same label; it is enough if one of them reads the entered
          // field. A label that the details lack is no error.
          const shown = lines.flatMap(([label, source]) => (plain(label) === plain(field.label) ? [source] : []))
          // A member that begins with "_" is never sent, and a function may read any field.
          const isKnown = entered.startsWith('_') || shown.some((one) => one === entered || typeof one === 'function')
          return isKnown || !shown.length ? [] : `${directory.split('/').at(-1)}: ${entered}, not ${shown}`
        })
    })
    // The list is exact in both directions: a new mismatch fails the test, and so does an
    // exception that no longer occurs.
    expect(strays).toEqual([
      // The platform makes one code of the rows.
      'SecProcurementFiling: secFundingSources, not pfSourceFunds',
      // The direction is chosen before the size, and the details show both in one line.
      'ChangeFeeApply: ecfDurationType, not ecfDuration',
      'ChangeFeeApply: ecfApplyMoneyType, not ecfApplyMoney',
      // The details label it "扣结点（%）", and have the retention's one in yuan.
      'ServiceContract: conAcBackEnd, not conRmBackEnd',
      // Only the platform fills in the beneficiary.
      'GeneralContract: conPbBeneficiaryId, not conPbBeneficiaryName',
      // The details show the name that the company had at the time.
      'PreProApproval: paConstructionUnitName, not paConstructionUnitNameHistory',
    ])
  })

  test('names in its search bar what it searches', () => {
    // The fields that hold a project's name. A list that searches by a new one needs it added
    // here, or its placeholder is reported.
    const projectNames = ['pName', 'projectName', 'conProjectName', 'prName', 'paName', 'ppProName', 'pcnName']
    const strays = families.flatMap((family) =>
      listsOf(family).flatMap(({ search, placeholder = '搜索项目名称' }) => {
        // A list that states no placeholder asks for the project name by default, so it passes
        // only if its search field is one of those above.
        const asksForProject = /项目(标段|和合同)?名称/.test(placeholder)
        // Reports both mistakes: a project field behind another prompt, and another field behind a
        // project prompt. SecSelectionRecord passes because srContact and 搜索联系人 both have nothing
        // to do with projects.
        return search && projectNames.includes(search) !== asksForProject ? `${family.name}: ${placeholder}` : []
      }),
    )
    // The platform has no endpoint for rooms.
    expect(strays).toEqual(['会议室: 搜索会议室名称'])
  })

  test('says in which unit an amount is typed, in its label or behind it', () => {
    // Filled from all families before any form is checked, so a field shown as an amount in one
    // family counts as an amount in the form of another.
    const amounts = new Set<unknown>()
    // Recognises an amount by the `amount` mark on the line's format, the third member, and not by
    // its label.
    const note = (lines: Piece[] = []) => {
      for (const line of lines) if (Array.isArray(line) && line[2]?.amount) amounts.add(line[1])
    }
    // Replaces a field of rows by the fields inside it, at any depth, so that amounts typed within
    // a row are checked as well.
    const typed = (fields: SingleField[]): SingleField[] =>
      fields.flatMap((field) => (field.kind === 'rows' ? typed(flat(field.fields)) : field))
    for (const family of families) {
      for (const { lines } of listsOf(family)) note(lines)
      for (const piece of allPieces(family.details?.pieces)) note('lines' in piece ? piece.lines : [piece])
      for (const field of fieldsOf(family.form)) if (field.kind === 'rows') note(field.lines)
    }
    const strays = families.flatMap(({ directory, form }) =>
      typed(fieldsOf(form)).flatMap((field, index, all) => {
        // Only typed numbers that are shown as amounts somewhere need a unit. One with a `unit` or
        // `wan` setting already has it outside the label.
        if (field.kind !== 'number' || !amounts.has(field.field) || field.unit || field.wan) return []
        // A field without a label continues the one above.
        const { label } = (field.label ? field : all[index - 1]) as typeof field
        // The unit must stand in brackets of either width: (元) and （万元） pass, a bare 元 does not.
        return /[(（]万?元[)）]/.test(label) ? [] : `${directory}: ${label} ${field.field}`
      }),
    )
    expect(strays).toEqual([])
  })

  test('that a trials.ts names exists, and so do the tests that stand in for the family test', () => {
    const trials = Object.values(stated).flatMap((area) => Object.entries(area))
    // Compares the trial objects themselves. An entry under a misspelt directory is attached to no
    // family, so it turns up here instead of being ignored in silence.
    expect(trials.filter(([, trial]) => !everyFamily.some((one) => one.trial === trial))).toEqual([])
    const standIns = trials.flatMap(([, { elsewhere }]) => Object.values(elsewhere ?? {}))
    // A relative path is resolved from the working directory, so the tests have to be started
    // where those paths hold.
    expect(standIns.filter((file) => !existsSync(file))).toEqual([])
  })
})
