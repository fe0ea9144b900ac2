// Measures the client beside bare pages that use only the component kit.
// `npm run bench -- list heap` takes only the measures whose names hold one of these words.
import { loadavg } from 'node:os'
import { largestArea } from './bench/areas.mjs'
import { differentScreens, sameScreens } from './bench/memory.mjs'
import { buildPages, slower, startPhones } from './bench/phones.mjs'
import { firstPaint, frameOverRows, keyInForm, openings, scriptSize } from './bench/times.mjs'

const bundle = await buildPages()
const { onPhone, stop } = await startPhones()

/** Measures the two pages alternately, so that other work on the machine slows both alike. They take turns to go first. */
const inPairs = (rounds, measure, [ours, bare]) =>
  async function* () {
    for (let round = 0; round < rounds; round++) {
      const taken = {}
      for (const name of round % 2 ? [bare, ours] : [ours, bare]) taken[name] = await onPhone(name, measure)
      yield [taken[ours], taken[bare]]
    }
  }

/** Has both pages open at once. Slowing the processor would scatter their processor times three times as much. */
const together = (rounds, measure, [ours, bare]) =>
  async function* () {
    const atFullSpeed = { slowed: false }
    for (let round = 0; round < rounds; round++)
      yield await onPhone(ours, (one) => onPhone(bare, (other) => measure([one, other]), atFullSpeed), atFullSpeed)
  }

/** For memory, the client is compared with itself at an earlier moment. */
const lateAndEarly = (measure) =>
  async function* () {
    yield await onPhone('client', measure, { slowed: false })
  }

/**
 * A run yields pairs of readings, such as `[{ paint: 240 }, { paint: 210 }]`, and `figures` has a row of the table for
 * each of their keys. A row's limit is an absolute `size`, or the `ratio` of the first reading to the second.
 */
const runs = [
  {
    pairs: inPairs(1, scriptSize, ['client', 'bare']),
    figures: { script: { name: 'script of the login screen', unit: 'KB', size: 60 } },
  },
  {
    // Single readings scatter by a third, so a median that is to be held against 1.2 needs many of them.
    pairs: inPairs(61, firstPaint, ['client', 'bare']),
    figures: { paint: { name: 'its first paint', unit: 'ms', ratio: 1.2 } },
  },
  {
    pairs: inPairs(11, openings, ['client', 'records']),
    figures: {
      first: { name: "opening an area's first list", unit: 'ms', ratio: 2 },
      later: { name: 'opening a later list', unit: 'ms', ratio: 1.5 },
      details: { name: "opening a record's details", unit: 'ms', ratio: 1.5 },
    },
  },
  {
    pairs: together(7, keyInForm, ['large', 'bare']),
    figures: { key: { name: 'a key in sixty fields, at full speed', unit: 'ms', ratio: 1.1 } },
  },
  {
    pairs: inPairs(5, frameOverRows, ['large', 'bare']),
    figures: { frame: { name: 'a frame over 2000 rows', unit: 'ms', ratio: 1.1 } },
  },
  {
    pairs: () => [[largestArea(bundle)]],
    figures: { script: { name: 'script that the largest area adds', unit: 'KB', size: 40 } },
  },
  {
    pairs: lateAndEarly(sameScreens),
    figures: {
      heap: { name: 'heap after the same 20 screens ten times', unit: 'MB', ratio: 1.2 },
      nodes: { name: 'page nodes then', ratio: 1.2 },
    },
  },
  {
    pairs: lateAndEarly(differentScreens),
    figures: {
      firstHeap: { name: 'heap after 200 different screens', unit: 'MB' },
      firstNodes: { name: 'page nodes then' },
      heap: { name: 'heap after the same 200 once more', unit: 'MB', ratio: 1.1 },
      nodes: { name: 'page nodes then', ratio: 1.1 },
    },
  },
]

const median = (values) => values.toSorted((a, b) => a - b)[values.length >> 1]

function print(name, ours, other, ratio, range, rule) {
  console.log(name.padEnd(41), ours.padStart(10), other.padStart(10), ratio.padStart(6), range.padStart(11), '', rule)
}

function report(key, { name, unit, size, ratio }, pairs) {
  const [ours, other] = [0, 1].map((side) => median(pairs.map((pair) => pair[side]?.[key])))
  const ratios = pairs.map(([one, other]) => one[key] / other?.[key])
  const tooMuch = size ? ours > size : median(ratios) > (ratio ?? Infinity)
  const limit = size ? `${size} ${unit}` : ratio ? `${ratio} times` : 'no limit'
  const figure = (value) => (value === undefined ? '' : unit ? `${value.toFixed(1)} ${unit}` : `${value}`)
  print(
    name,
    figure(ours),
    figure(other),
    size ? '' : median(ratios).toFixed(2),
    pairs.length > 1 ? `${Math.min(...ratios).toFixed(2)}-${Math.max(...ratios).toFixed(2)}` : '',
    tooMuch ? `${limit}: TOO MUCH` : limit,
  )
  if (pairs[0][0].remark) console.log(`  (${pairs[0][0].remark})`)
  if (tooMuch) process.exitCode = 1
}

/** Two times can be compared only if both pages showed the same text. */
function checkAlike([ours, bare]) {
  if (ours.shown !== bare?.shown) throw new Error(`The pages differ:\n${ours.shown}\n${bare.shown}`)
}

const words = process.argv.slice(2)
const wanted = ({ figures }) =>
  !words.length || Object.values(figures).some(({ name }) => words.some((word) => name.includes(word)))

try {
  console.log(`Times: against a bare page of the kit, on a processor ${slower} times slower, the median of pairs.`)
  console.log('Heap and nodes: against the client after its first 20 screens; the second 200 against the first 200.\n')
  print('measure', 'client', 'against', 'ratio', 'range', 'at most')
  for (const run of runs.filter(wanted)) {
    const pairs = []
    for await (const pair of run.pairs()) pairs.push(pair)
    pairs.forEach(checkAlike)
    for (const [key, figure] of Object.entries(run.figures)) report(key, figure, pairs)
  }
  console.log(`\nLoad of the machine over the last five minutes: ${loadavg()[1].toFixed(1)}`)
} finally {
  await stop()
}
