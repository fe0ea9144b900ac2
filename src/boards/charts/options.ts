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
const colour = (name = 'under-way') => getComputedStyle(document.documentElement).getPropertyValue(`--${name}`).trim()

const common = (tooltip: object) => ({
  animation: !matchMedia('(prefers-reduced-motion: reduce)').matches,
  animationDuration: 1000,
  animationEasing: 'cubicOut' as const,
  textStyle: { fontFamily: 'sans-serif' },
  // Drawn, not written as HTML: the names are other people's text.
  tooltip: { renderMode: 'richText', confine: true, textStyle: { color: colour('ink') }, ...tooltip },
})

const dataOf = (figures: Figure[]) =>
  figures.map(({ name, value, tone }) => ({ name, value, itemStyle: { color: colour(tone) } }))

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

export function columnOptions(figures: Figure[], axis: string, series = ''): EChartsCoreOption {
  const quiet = { color: colour('quiet'), fontSize: 14 }
  const line = { lineStyle: { color: colour('line') } }
  const max = axisEnd(figures)
  return {
    ...common({ trigger: 'axis' }),
    grid: { top: 48, right: 4, bottom: 4, left: 4 },
    xAxis: {
      type: 'category',
      data: figures.map(({ name }) => name),
      axisLine: line,
      axisLabel: { ...quiet, interval: 0, rotate: 50, lineHeight: 16, formatter: wrapped },
    },
    yAxis: {
      name: axis,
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
        name: series,
        barWidth: 30,
        label: { show: true, position: 'top', color: colour('ink'), fontSize: 14 },
        itemStyle: { borderRadius: [4, 4, 0, 0] },
        data: dataOf(figures),
      },
    ],
  }
}
