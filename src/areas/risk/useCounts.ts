import { ref } from 'vue'
import { onPullDown } from '@/navigation'
import type { Row } from '@/records'
import { useAsked, type Asked } from '@/server/asked'
import { whileLoading } from '@/ui/feedback'

export type Range = [first: string, last: string]

/** Loads the server's counts for the chosen range of days, or for this year until a range is chosen. */
export function useCounts(ask: (first: string, last: string) => Promise<unknown>) {
  const year = new Date().getFullYear()
  const range = ref<Range>()

  const counts: Asked<Row[]> = useAsked(async () => {
    const rows = await ask(...(range.value ?? [`${year}-01-01`, `${year + 1}-01-01`]))
    return Array.isArray(rows) ? rows : (counts.value ?? [])
  })
  onPullDown(counts.again)

  /** Reloads under the loading mask, because the chart on screen still shows the previous filter's counts. */
  const search = () => whileLoading('加载中...', counts.again)

  function choose(days: Range) {
    range.value = days
    return search()
  }

  return { counts, range, choose, search }
}
