/*
 * Checks the short task list of the home and the full list against a pretended server, which tells
 * the two requests apart by `section-list` in their address.
 */
import { expect, test } from 'vitest'
import { setTransport } from '@/common/request/http'
import { allTasks, firstTasks } from './tasks'

const homework = { id: 'lesson-sketch', businessId: 'sketch', businessType: 2, name: 'sketch', activityId: 'lesson' }
const site = (...activities: string[]) =>
  setTransport(async ({ url }) => ({
    status: 200,
    body: JSON.stringify({
      items: url.includes('section-list')
        ? [homework]
        : activities.map((id) => ({ id, businessId: id, businessType: 8, businessName: id })),
      recordCount: 20,
    }),
  }))

// Two activities leave one of the three places to the homework, three leave none.
test.each([
  [['a', 'b'], 'a,b,lesson-sketch'],
  [['a', 'b', 'c'], 'a,b,c'],
  [[], 'lesson-sketch'],
])('the home fills %o up with what is to be done within activities', async (activities, shown) => {
  site(...activities)
  expect((await firstTasks('7')).map(({ id }) => id).join()).toBe(shown)
})

// The homework carries type 2 but is found under '5', because the filter compares the type that
// `toOpenable` gives it. The activity stays under '1' since this server ignores the type.
test.each([
  [{}, 'lesson-sketch,a'],
  [{ page: 2 }, 'a'],
  [{ businessType: '5' }, 'lesson-sketch,a'],
  [{ businessType: '1' }, 'a'],
])('all tasks, asked for with %o', async (query, shown) => {
  site('a')
  expect(
    (await allTasks({ id: '7', isExpired: 1, activityStatus: 2, pageSize: 10, page: 1, ...query })).items
      .map(({ id }) => id)
      .join(),
  ).toBe(shown)
})
