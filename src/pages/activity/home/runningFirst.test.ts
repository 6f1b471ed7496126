/*
 * Checks that two paged lists read as one, without gaps or repeats. `rowsOf` fakes a list in pages
 * of two, and `readAll` reads page after page until the record count promises no more. Pages are
 * read in order because the joined list remembers where the first one ended.
 */
import { expect, test } from 'vitest'
import { runningFirst } from './runningFirst'

const rowsOf = (name: string, count: number) => (page: number) =>
  Promise.resolve(Array.from({ length: count }, (_, n) => ({ id: `${name}${n}` })).slice((page - 1) * 2, page * 2))
async function readAll(list: ReturnType<typeof runningFirst<{ id: string }>>, most = 9): Promise<string> {
  const seen: string[] = []
  for (let page = 1; page < most; page += 1) {
    const { items, recordCount } = await list(page)
    seen.push(items.map(({ id }) => id).join(''))
    if (recordCount <= page * 2) break
  }
  return seen.join(' ')
}

test('what runs shows page by page, then what comes', async () => {
  // One running row makes a short page, so the first coming page is added whole; page 2 then asks
  // for coming page 2 - 1 + 1 = 2, which holds c2.
  expect(await readAll(runningFirst(rowsOf('r', 1), rowsOf('c', 3), 2))).toBe('r0c0c1 c2')
  expect(await readAll(runningFirst(rowsOf('r', 5), rowsOf('c', 1), 2))).toBe('r0r1 r2r3 r4c0')
})
