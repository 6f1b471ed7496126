import type { ListPage } from '@/common/format/paging'
import { statusOf } from '@/common/request/failure'

interface Source<Row> {
  /** Further pages of its own are asked for by their own numbers. */
  page: number
  /** Arrived and not handed out yet. */
  rows: Row[]
  isFinished: boolean
  ask: (page: number) => Promise<ListPage<Row>>
}

/** Not for this member or guest, now or at the next page. */
const REFUSALS = [401, 403, 422]

/**
 * One list out of several that are sorted in the same way. Each source is asked only when it holds less than a page; one
 * that fails is asked for the same page again when the list goes on, so that nothing of it is lost;
 * one that refuses is left out, unless all do.
 */
export function mergeSources<Row>(
  asks: readonly Source<Row>['ask'][],
  pageSize: number,
  compare: (one: Row, other: Row) => number,
): (page: number) => Promise<ListPage<Row>> {
  const sources = asks.map((ask): Source<Row> => ({ page: 1, rows: [], isFinished: false, ask }))
  const pages: Row[][] = []

  const refused = new Set<Source<Row>>()
  async function fill(source: Source<Row>): Promise<void> {
    const { items = [], recordCount = 0 } = await source.ask(source.page).catch((failure: unknown) => {
      if (REFUSALS.includes(statusOf(failure))) refused.add(source)
      if (!refused.has(source) || refused.size === sources.length) throw failure
      return { items: [], recordCount: 0 }
    })
    // Not every service sorts as it is asked to: a class without dates would hold back those behind it.
    source.rows = [...source.rows, ...items].sort(compare)
    source.isFinished = !items.length || source.page * pageSize >= recordCount
    source.page++
  }
  /** The source whose next row comes first; of equal ones the one that stands first. */
  const first = () =>
    sources
      .filter(({ rows }) => rows.length)
      .reduce<Source<Row> | undefined>(
        (best, source) => (best && compare(best.rows[0]!, source.rows[0]!) <= 0 ? best : source),
        undefined,
      )

  async function cutPage(): Promise<void> {
    const asked = await Promise.allSettled(
      sources.filter(({ rows, isFinished }) => !isFinished && rows.length < pageSize).map(fill),
    )
    const page: Row[] = []
    for (let source = first(); source && page.length < pageSize; source = first()) page.push(source.rows.shift()!)
    const failed = asked.find((answer) => answer.status === 'rejected')
    if (failed) console.warn('a source of the list', failed.reason)
    // What is missing may be all there is.
    if (failed && !page.length) throw failed.reason
    pages.push(page)
  }
  const hasMore = () => sources.some(({ rows, isFinished }) => rows.length || !isFinished)

  let last: Promise<unknown> = Promise.resolve()
  /** A list that loads again asks for all its pages at once: they are cut one after the other. */
  return (page) => {
    const own = last
      .catch(() => undefined)
      .then(async () => {
        while (pages.length < page && (hasMore() || !pages.length)) await cutPage()
        return {
          items: pages[page - 1] ?? [],
          recordCount: (page + Number(page < pages.length || hasMore())) * pageSize,
        }
      })
    last = own
    return own
  }
}
