import type { Row } from '@/records'
import { useAsked } from '@/server/asked'
import { type Api } from '@/server/request'

/** The rows of a panel that shows the top of a list. */
export const useFirstFive = (load: Api<Row[] | null>, order?: Row) =>
  useAsked(async () => (await load({ page: 1, size: 5, ...order })) ?? [])
