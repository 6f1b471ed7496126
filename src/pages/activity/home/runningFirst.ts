import { countSoFar } from '@/common/format/paging'

type GetRows<Row> = (page: number) => Promise<Row[]>

/** Two lists as one: the pages of what runs, then those of what comes. The last page of the first brings the first of the second. */
export function runningFirst<Row>(running: GetRows<Row>, coming: GetRows<Row>, size: number) {
  /** The last page of what runs. */
  let last = Infinity
  return async (page: number): Promise<{ items: Row[]; recordCount: number }> => {
    if (page > last) {
      const rows = await coming(page - last + 1)
      return { items: rows, recordCount: countSoFar(page, size, rows.length) }
    }
    // Mostly one page holds all that runs.
    const [rows, first] = await Promise.all([running(page), coming(1)])
    last = rows.length < size ? page : Infinity
    return last === page
      ? { items: [...rows, ...first], recordCount: countSoFar(page, size, first.length) }
      : { items: rows, recordCount: countSoFar(page, size, size) }
  }
}
