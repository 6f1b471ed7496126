import { useTemplateRef } from 'vue'
import type { ListPage } from '@/common/format/paging'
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

/** For services that count in pages: of the one that holds row number `start`, what begins there. */
export const byPage =
  <Item>(
    ask: (query: { page: number; pageSize: number }) => Promise<Answer<Item> | null | undefined>,
  ): SteadyAsk<Item> =>
  async ({ start, pageSize }) => {
    const answer = await ask({ page: Math.floor(start / pageSize) + 1, pageSize })
    // Of an empty page some services send no list.
    return answer && { ...answer, items: answer.items?.slice(start % pageSize) ?? [] }
  }

/** Asks at once, beside what else the page loads: whoever wants it first gets that answer, everybody after a new one. */
export function askEarly<T>(ask: () => Promise<T>): () => Promise<T> {
  let early: Promise<T> | undefined = ask()
  early.catch(() => undefined)
  return () => {
    const answer = early ?? ask()
    early = undefined
    return answer
  }
}

/** What stands before a page: in the list, and on the server. */
interface Place<Item> {
  rows: readonly Item[]
  start: number
}

/**
 * Members write and delete while others read. So a list takes each row once, and looks back when there are fewer than
 * before: a row may have moved up past its end. `rows` gives what stands in the list.
 */
export function steadyPages<Item extends Row>(rows: () => readonly Item[], ask: SteadyAsk<Item>): GetList<Item> {
  /** Where each page begins, in the list and on the server, and how many rows there are. A new question begins anew. */
  let own = { pages: [] as { at: number; start: number }[], total: 0 }
  /** All pages are asked for at once when the list loads again in place: each then waits for the one before it. */
  let again: Promise<Place<Item>> | undefined

  async function readOn(
    run: typeof own,
    before: Place<Item>,
    pageSize: number,
  ): Promise<Place<Item> & { items: Item[] }> {
    let { start } = before
    let answer = await ask({ start, pageSize })
    const countOf = (one: typeof answer) => {
      const end = one?.items?.length ?? 0
      return one?.recordCount ?? (end < pageSize ? start + end : Infinity)
    }
    const gone = run.total - countOf(answer)
    if (start && gone > 0 && gone < Infinity) {
      start = Math.max(0, start - gone)
      answer = await ask({ start, pageSize })
    }
    run.total = countOf(answer)
    const known = new Set(before.rows.map(({ id }) => id))
    const items: Item[] = []
    while (answer?.items?.length) {
      items.push(...answer.items.filter(({ id }) => !known.has(id) && known.add(id)))
      start += answer.items.length
      // A page of rows that all stand already: the new ones lie behind it.
      if (items.length || start >= run.total) break
      answer = await ask({ start, pageSize })
      run.total = countOf(answer)
    }
    return { items, rows: [...before.rows, ...items], start }
  }

  return async ({ page, pageSize }) => {
    if (page === 1) {
      own = { pages: [], total: 0 }
      again = Promise.resolve({ rows: [], start: 0 })
      void Promise.resolve().then(() => (again = undefined))
    }
    const run = own
    const { at = rows().length, start = 0 } = run.pages[page - 1] ?? {}
    const answer = Promise.resolve(again ?? { rows: rows().slice(0, at), start }).then(async (before) => {
      run.pages[page - 1] = { at: before.rows.length, start: before.start }
      const read = await readOn(run, before, pageSize)
      run.pages[page] = { at: read.rows.length, start: read.start }
      return read
    })
    if (again) {
      again = answer
      answer.catch(() => undefined) // The list itself hears of the failure.
    }
    const { items, start: next } = await answer
    return { items, recordCount: page * pageSize + Number(next < run.total) }
  }
}

/** The same for the list that the page refers to as `name`. */
export function useSteadyList<Item extends Row>(name: string, ask: SteadyAsk<Item>) {
  const list = useTemplateRef<{
    list: Item[]
    remove: (item: Item) => void
    reload: () => Promise<void>
    loadTop: () => Promise<void>
  }>(name)
  const rows = () => list.value?.list ?? []
  return { list, rows, getList: steadyPages<Item>(rows, ask) }
}
