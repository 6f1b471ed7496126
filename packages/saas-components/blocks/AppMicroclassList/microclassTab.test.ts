/*
 * Tests loadCompetitions with http.get mocked. Queued answers are used up in call order: first the
 * picked entries, then the details of the competitions, so a changed order of requests would break
 * these tests.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { http } from '@/common/request/http'
import { loadCompetitions, type MicroclassTab } from './microclassTab'

vi.mock('@/common/request/http', () => ({ http: { get: vi.fn() } }))
const get = vi.mocked(http.get)
beforeEach(() => void get.mockReset())
const asked = (tab: Partial<MicroclassTab>) => ({
  tab: { key: 't', name: '', dataType: '1', dataSource: '2', id: '7', ...tab },
  branchId: '1',
  page: 1,
  pageSize: 10,
})

test('competitions picked by hand stand in the order they were given; one that is gone leaves no nameless card', async () => {
  get
    .mockResolvedValueOnce({
      items: [
        { dataId: 'a', sort: 3 },
        { dataId: 'b', sort: 1 },
        { dataId: 'gone', sort: 2 },
      ],
      recordCount: 3,
    })
    .mockResolvedValueOnce([
      { id: 'a', name: 'A' },
      { id: 'b', name: 'B' },
    ])
  // The sort values put b (1) before a (3); "gone" has place 2 but no details, so it yields no
  // item.
  expect((await loadCompetitions(asked({}))).items.map(({ id }) => id)).toEqual(['b', 'a'])
})
test('nothing picked asks for no competition, a lost network is no empty list', async () => {
  expect((await loadCompetitions(asked({ fromTemplate: true }))).items).toEqual([])
  // The tab still has id 7 here, so it is fromTemplate alone that prevents the request.
  expect(get).not.toHaveBeenCalled()
  get.mockRejectedValueOnce({ status: 0 })
  await expect(loadCompetitions(asked({}))).rejects.toEqual({ status: 0 })
})
