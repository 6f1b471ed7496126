import { useTemplateRef } from 'vue'
import { pageOf, type ListPage } from '@/common/format/paging'
import type { GetList } from '@/components/lists/EListPage/usePagedList'

interface Row {
  id: string
}
export interface OffsetQuery {
  start: number
  pageSize: number
}
/** Some services tell no total: there a page that isn't full is the last one. */
type Answer<Item> = Omit<ListPage<Item>, 'recordCount'> & { recordCount?: number }
export type SteadyAsk<Item> = (query: OffsetQuery) => Promise<Answer<Item> | null | undefined>

/** For services that count in pages. */
export const byPage =
  <Item>(
    ask: (query: { page: number; pageSize: number }) => Promise<Answer<Item> | null | undefined>,
  ): SteadyAsk<Item> =>
  ({ start, pageSize }) =>
    ask({ page: start / pageSize + 1, pageSize })

/** Asks at once, beside what else the page loads: whoever wants it first gets that answer, everybody after a new one. */
export function askEarly<T>(ask: () => Promise<T>): () => Promise<T> {
  let early: Promise<T> | undefined = ask()
  early.catch(() => (early = undefined))
  return () => {
    const answer = early ?? ask()
    early = undefined
    return answer
  }
}

/** Members write while others read: a row that has moved on to the next page stands once. */
export const steadyPages =
  <Item extends Row>(ask: SteadyAsk<Item>): GetList<Item> =>
  async ({ page, pageSize }) => ({
    ...pageOf({ page, pageSize }, (await ask({ start: (page - 1) * pageSize, pageSize })) ?? null),
    isMoving: true,
  })

/** The same for the list that the page refers to as `name`. */
export function useSteadyList<Item extends Row>(name: string, ask: SteadyAsk<Item>) {
  const list = useTemplateRef<{
    list: Item[]
    remove: (item: Item) => void
    reload: () => Promise<void>
    loadTop: () => Promise<void>
  }>(name)
  return { list, rows: () => list.value?.list ?? [], getList: steadyPages(ask) }
}
