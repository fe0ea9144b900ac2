import type { EChartsCoreOption } from 'echarts/core'
import type { Tone } from '@/ui/tone'

/** A slice, or a column. */
export interface Figure {
  name: string
  value: number
  /** Blue by default. */
  tone?: Tone
}

/** The chart library can't use CSS variables, so their values are read from the theme. */
const colour = (name: string) => getComputedStyle(document.documentElement).getPropertyValue(`--${name}`).trim()

const common = (tooltip: object) => ({
  animation: !matchMedia('(prefers-reduced-motion: reduce)').matches,
  animationDuration: 1000,
  animationEasing: 'cubicOut' as const,
  textStyle: { fontFamily: 'sans-serif' },
  // The tooltip is drawn instead of built from HTML, since the names in it were typed by other users.
  tooltip: { renderMode: 'richText', confine: true, textStyle: { color: colour('ink'), fontSize: 14 }, ...tooltip },
})

const fill = (tone: Tone = 'under-way') => colour(`${tone}-fill`) || colour(tone)

const dataOf = (figures: Figure[]) =>
  figures.map(({ name, value, tone }) => ({ name, value, itemStyle: { color: fill(tone) } }))

/** The side of the ring's square in pixels, with room for a tapped slice to grow. */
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

/** The top of the value axis: at least 100, and rounded up so that it divides into five steps. 2340 gives 2500. */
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
  /** The part of the chart that is visible now. A wide chart scrolls sideways. */
  inSight: () => Span
}

/** The tooltip appears above the finger, and stays inside the visible part of the chart. */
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
