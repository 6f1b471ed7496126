import { expect, test, vi } from 'vitest'
import { effectScope } from 'vue'
import { usePagedList, type GetList, type PageQuery } from './usePagedList'

const listOf = <Item>(getList: GetList<Item>) => effectScope().run(() => usePagedList<Item>(() => getList, () => 10))!
const rows = ({ page, pageSize }: PageQuery, total: number) => Array.from({ length: Math.min(pageSize, total - (page - 1) * pageSize) }, (_, n) => (page - 1) * pageSize + n)

test('25 rows come in three pages, and a reload begins again', async () => {
  const getList = vi.fn(async (query: PageQuery) => ({ items: rows(query, 25), recordCount: 25 }))
  const { load, list, end } = listOf(getList)
  await load(1)
  for (let times = 0; times < 4; times++) await load()
  expect(getList.mock.calls.map(([{ page }]) => page)).toEqual([1, 2, 3])
  expect([list.value.length, end.value]).toEqual([25, 'end'])
  await load(1)
  expect([list.value.length, end.value]).toEqual([10, 'more'])
})

test.each([[{ items: [1] }, 'end'], [{ items: [1], recordCount: 0 }, 'end'], [{ items: [1], cacheData: true }, 'more'], [undefined, 'end']])('%j ends the list: %s', async (answer, state) => {
  const { load, end } = listOf(async () => answer)
  await load(1)
  expect(end.value).toBe(state)
})

test('what the owner answers from its own store shows, and the same page is asked for again', async () => {
  const getList = vi.fn(async ({ page }: PageQuery) => ({ items: [page], cacheData: page > 1, recordCount: 100 }))
  const { load, list } = listOf(getList)
  await load(1)
  await load()
  await load()
  expect(getList.mock.calls.map(([{ page }]) => page)).toEqual([1, 2, 2])
  expect(list.value).toEqual([1, 2, 2])
})

test('an answer to the old filter never lands among the new rows', async () => {
  const answers: ((items: string[]) => void)[] = []
  const { load, list } = listOf(() => new Promise<{ items: string[]; recordCount: number }>((done) => answers.push((items) => done({ items, recordCount: 30 }))))
  const [first, further] = [load(1), load()]
  answers[0]!(['old'])
  await Promise.all([first, further])
  void load() // page 2 of the old filter
  const renewed = load(1)
  answers[2]!(['new'])
  answers[1]!(['old too'])
  await renewed
  expect(list.value).toEqual(['new'])
})

test('a first page that fails shows it; a later one leaves the rows and can be asked for again', async () => {
  let fails = true
  const { load, list, face, end } = listOf(async (query) => {
    if (fails) throw { status: 500, body: {}, data: {} }
    return { items: rows(query, 20), recordCount: 20 }
  })
  await load(1)
  expect(face.value).toBe('loadError')
  fails = false
  await load(1)
  fails = true
  await load()
  expect([face.value, end.value, list.value.length]).toEqual(['content', 'failed', 10])
  fails = false
  await load()
  expect([end.value, list.value.length]).toEqual(['end', 20])
})
