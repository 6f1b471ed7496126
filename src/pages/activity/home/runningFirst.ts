import { countSoFar } from '@/common/format/paging'

type GetRows<Row> = (page: number) => Promise<Row[]>

/**
 * Two lists as one: the pages of what runs, then those of what comes. The last page of the first brings the first of
 * the second; if that fails it gets a page of its own, and what runs shows meanwhile.
 */
export function runningFirst<Row extends { id: string }>(running: GetRows<Row>, coming: GetRows<Row>, size: number) {
  /** So many pages stand before the first page of what comes. */
  let before = Infinity
  let first: string | undefined

  return async (page: number): Promise<{ items: Row[]; recordCount: number }> => {
    if (page > 1 && page > before) {
      const rows = await coming(page - before)
      return { items: rows, recordCount: countSoFar(page, size, rows.length) }
    }
    // Mostly one page holds all that runs.
    const soon = page === 1 ? coming(1) : undefined
    soon?.catch(() => undefined)
    const rows = await running(page)
    if (page === 1) first = rows[0]?.id
    // Some servers answer each page with all they have.
    const isRepeated = page > 1 && rows.some(({ id }) => id === first)
    if (rows.length >= size && !isRepeated) {
      before = Infinity
      return { items: rows, recordCount: countSoFar(page, size, size) }
    }
    const next = await (soon ?? coming(1)).catch((failure: unknown) => {
      if (!rows.length) throw failure
      return undefined
    })
    before = next ? page - 1 : page
    return { items: [...rows, ...(next ?? [])], recordCount: countSoFar(page, size, next ? next.length : size) }
  }
}
