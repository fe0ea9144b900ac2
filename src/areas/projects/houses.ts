import { written, type Cell } from '@/records'

const sizes = { A: 300, B: 280, C: 250, D: 220, E: 160, F: 140, G: 110 }

/** One line per class of flat, with the number planned in that size. If a size occurs twice, the later entry wins. */
export const houseLines = Object.entries(sizes).map(([letter, size]): Cell => [
  `${letter}户型规划套数`,
  ({ proHouseDtls }) =>
    proHouseDtls?.findLast(({ houseArea }: { houseArea: unknown }) => Number(houseArea) === size)?.houseNumber,
  written((count) => String(count || 0), 'number'),
])
