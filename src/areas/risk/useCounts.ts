import { ref } from 'vue'
import { onPullDown } from '@/navigation'
import type { Row } from '@/records'
import { useAsked, type Asked } from '@/server/asked'
import { whileLoading } from '@/ui/feedback'

export type Range = [first: string, last: string]

/** What the server counts over the chosen days; until some are chosen, over this year. */
export function useCounts(ask: (first: string, last: string) => Promise<unknown>) {
  const year = new Date().getFullYear()
  const range = ref<Range>()

  const counts: Asked<Row[]> = useAsked(async () => {
    const rows = await ask(...(range.value ?? [`${year}-01-01`, `${year + 1}-01-01`]))
    return Array.isArray(rows) ? rows : (counts.value ?? [])
  })
  onPullDown(counts.again)

  /** The chart that stands meanwhile answers another question. */
  const search = () => whileLoading('加载中...', counts.again)

  function choose(days: Range) {
    range.value = days
    return search()
  }

  return { counts, range, choose, search }
}
