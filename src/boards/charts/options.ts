import type { EChartsCoreOption } from 'echarts/core'
import type { Tone } from '@/ui/tone'

/** A slice, or a column. */
export interface Figure {
  name: string
  value: number
  /** Default blue. */
  tone?: Tone
}

/** The chart draws no CSS, so it is told what the theme's variables hold. */
const colour = (name: string) => getComputedStyle(document.documentElement).getPropertyValue(`--${name}`).trim()

const common = (tooltip: object) => ({
  animation: !matchMedia('(prefers-reduced-motion: reduce)').matches,
  animationDuration: 1000,
  animationEasing: 'cubicOut' as const,
  textStyle: { fontFamily: 'sans-serif' },
  // Drawn, not written as HTML: the names are other people's text.
  tooltip: { renderMode: 'richText', confine: true, textStyle: { color: colour('ink'), fontSize: 14 }, ...tooltip },
})

const fill = (tone: Tone = 'under-way') => colour(`${tone}-fill`) || colour(tone)

const dataOf = (figures: Figure[]) =>
  figures.map(({ name, value, tone }) => ({ name, value, itemStyle: { color: fill(tone) } }))

/** Side of the square that a ring stands in, with room for a tapped slice to stand out. */
export const ringSize = 144

export const ringOptions = (figures: Figure[]): EChartsCoreOption => ({
  ...common({ formatter: ({ name }: Figure) => name.trim().replace(/:\s*/g, '\n').trim() }),
  series: [
    {
      type: 'pie',
      radius: [ringSize / 2 - 40, ringSize / 2 - 10],
      label: { show: false },
      emphasis: { scaleSize: 10 },
      itemStyle: { borderColor: colour('card'), borderWidth: 1 },
      data: dataOf(figures.filter(({ value }) => value > 0)),
    },
  ],
})

/** 100, or the next number that holds every column and divides into five round steps. */
export function axisEnd(figures: Figure[]): number {
  const highest = Math.max(100, ...figures.map(({ value }) => value))
  const step = 10 ** Math.floor(Math.log10(highest)) / 2
  return Math.ceil(highest / step) * step
}

const wrapped = (name: string) => name.replace(/.{10}(?=.)/gu, '$&\n')
const mostLines = (figures: Figure[]) => Math.max(1, ...figures.map(({ name }) => wrapped(name).split('\n').length))

/** Five columns are seen at once; fewer where names of several lines would run into each other. */
export const columnsInView = (figures: Figure[]) => Math.min(5, 7 / mostLines(figures))

/** Pixels from the chart's left edge. */
export type Span = [left: number, right: number]

type Pair = [number, number]

interface Columns {
  axis: string
  series?: string
  /** The part of a chart that scrolls sideways which is seen now. */
  inSight: () => Span
}

/** Stands above the finger, and within sight. */
const columnTip = ({ series = '', inSight }: Columns) => ({
  trigger: 'axis',
  formatter: ([column]: Figure[]) => `${wrapped(column!.name)}\n${`${series} ${column!.value}`.trim()}`,
  position([x, y]: Pair, _data: unknown, _element: unknown, _item: unknown, size: { contentSize: Pair }) {
    const [[left, right], [width, height]] = [inSight(), size.contentSize]
    return [Math.max(left, Math.min(x - width / 2, right - width)), y - height - 24]
  },
})

export function columnOptions(figures: Figure[], columns: Columns): EChartsCoreOption {
  const quiet = { color: colour('quiet'), fontSize: 14 }
  const line = { lineStyle: { color: colour('line') } }
  const max = axisEnd(figures)
  return {
    ...common(columnTip(columns)),
    grid: { top: 48, right: 4, bottom: 4, left: 4 },
    xAxis: {
      type: 'category',
      data: figures.map(({ name }) => name),
      axisLine: line,
      axisLabel: {
        ...quiet,
        interval: 0,
        rotate: 50,
        lineHeight: 16,
        margin: 2 + 6 * mostLines(figures),
        formatter: wrapped,
      },
    },
    yAxis: {
      name: columns.axis,
      nameGap: 24,
      nameTextStyle: quiet,
      min: 0,
      max,
      interval: max / 5,
      axisLabel: quiet,
      splitLine: line,
    },
    series: [
      {
        type: 'bar',
        barWidth: 30,
        label: { show: true, position: 'top', color: colour('ink'), fontSize: 14 },
        itemStyle: { borderRadius: [4, 4, 0, 0] },
        data: dataOf(figures),
      },
    ],
  }
}
