/*
 * Merges made-up services whose rows are plain numbers, so that order and completeness are easy to
 * check. `source` builds a service and can make it fail; `readAll` pages through the merged list
 * as a reader would. The cases cover sorted and unsorted sources, passing failures, refusals and
 * pages asked for at once.
 */
import { expect, test, vi } from 'vitest'
import { mergeSources } from './mergeSources'

const SIZE = 10
/** A service with so many rows, numbered downwards by its own step. */
const source =
  (count: number, step: number, fails: () => boolean = () => false) =>
  async (page: number) => {
    // Asked on each request, so a source can fail once and answer the next time.
    if (fails()) throw new Error('lost')
    // `source(3, 10)` holds 10000, 9990 and 9980.
    const rows = Array.from({ length: count }, (_, n) => 10_000 - n * step)
    return { items: rows.slice((page - 1) * SIZE, page * SIZE), recordCount: count }
  }
const descending = (one: number, other: number) => other - one

async function readAll(list: ReturnType<typeof mergeSources<number>>): Promise<number[]> {
  const rows: number[] = []
  for (let page = 1, hasMore = true; hasMore; page++) {
    const { items, recordCount } = await list(page)
    rows.push(...items)
    // 12 and 30 rows make 42, so five pages are read. Page 1 is asked for even when there are no
    // rows.
    hasMore = page < Math.ceil(recordCount / SIZE)
  }
  return rows
}

test.each([[12, 30], [100, 20, 5], [0, 0], [10]])(
  'sources of %i, %i… rows give all of them, in order',
  async (...counts) => {
    const rows = await readAll(
      mergeSources(
        counts.map((count, n) => source(count, n + 1)),
        SIZE,
        descending,
      ),
    )
    // Order alone would not show a lost row. Sources share numbers such as 10000, and equal ones
    // must all be kept.
    expect(rows).toHaveLength(counts.reduce((sum, count) => sum + count, 0))
    expect(rows).toEqual([...rows].sort(descending))
  },
)

test('a row that its source names too early holds back none of the others', async () => {
  // 0 stands before 9999 here, yet 9999 must still come out in its place.
  const unsorted = async () => ({ items: [0, 9_999], recordCount: 2 })
  expect(await readAll(mergeSources([source(3, 10), unsorted], SIZE, descending))).toEqual([
    10_000, 9_999, 9_990, 9_980, 0,
  ])
})

test('a source that fails once loses no row; when nothing else is left the page fails, and can be asked for again', async () => {
  vi.spyOn(console, 'warn').mockImplementation(() => undefined)
  let failures = 1
  // Only the first request throws, as the counter is then used up.
  const flaky = source(12, 1, () => failures-- > 0)
  expect(await readAll(mergeSources([flaky, source(15, 2)], SIZE, descending))).toHaveLength(27)

  // `flaky` reads this same variable, so it fails once more.
  failures = 1
  const alone = mergeSources([flaky, source(0, 1)], SIZE, descending)
  await expect(alone(1)).rejects.toThrow('lost')
  expect((await alone(1)).items).toHaveLength(10)
})

test('a source that refuses is left out for good; when all refuse, so does the list', async () => {
  // Unlike the error above it carries a status, which marks it as a refusal rather than a passing
  // failure.
  const refusal = { status: 401 }
  const ask = vi.fn(() => Promise.reject(refusal))
  expect(await readAll(mergeSources([source(25, 1), ask], SIZE, descending))).toHaveLength(25)
  // Three pages were read, but the refusing source was asked for the first only.
  expect(ask).toHaveBeenCalledOnce()
  const closed = mergeSources([ask, ask], SIZE, descending)
  await expect(closed(1)).rejects.toBe(refusal)
  await expect(closed(1)).rejects.toBe(refusal)
})

test('a list that loads again asks for all its pages at once', async () => {
  const list = mergeSources([source(25, 1)], SIZE, descending)
  // Pages 2 and 3 are asked for before page 1 has arrived, and must still continue where the one
  // before ends.
  const pages = await Promise.all([list(1), list(2), list(3)])
  expect(pages.flatMap(({ items }) => items)).toEqual(Array.from({ length: 25 }, (_, n) => 10_000 - n))
})
