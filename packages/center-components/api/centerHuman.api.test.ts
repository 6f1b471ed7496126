/*
 * Checks that lists which are completed by a second request still come when that request fails.
 * `answer` replaces `http.get`, so a test decides which addresses succeed by naming them, and
 * leaving one out makes it fail.
 */
import { expect, test, vi } from 'vitest'
import { http } from '@/common/request/http'
import { getInterestApi } from './expertCenterInfo.api'
import { getTaskApi } from './centerHuman.api'

/** Answers by the end of the address; what has none fails. */
function answer(answers: Record<string, unknown>) {
  // The fallback for tasks writes a warning, which is expected here and kept out of the output.
  vi.spyOn(console, 'warn').mockImplementation(() => undefined)
  return vi.spyOn(http, 'get').mockImplementation((url) => {
    const found = Object.keys(answers).find((path) => url.endsWith(path))
    return found ? (Promise.resolve(answers[found]) as Promise<never>) : Promise.reject(new Error('lost'))
  })
}
const tasks = [
  { businessType: 1, businessId: 'c' },
  { businessType: 9, businessId: 'a' },
]

test('an evaluation learns of its activity; when that can’t be had the tasks come as they are', async () => {
  const classActivity = { id: 'a', businessId: 'q' }
  answer({ findAppTaskByMonth: tasks, 'evaluate-satisfaction-new-by-ids': [{ classActivity }] })
  // Only the task of kind 9 is completed, matched by the activity's id `a`; the one of kind 1
  // stays as it was.
  expect(await getTaskApi({ page: 1, type: '1,9' })).toEqual([
    tasks[0],
    { ...tasks[1], toBusinessId: 'q', classActivity },
  ])
  answer({ findAppTaskByMonth: tasks })
  expect(await getTaskApi({ page: 1, type: '1,9' })).toEqual(tasks)
  // `mockClear` forgets the calls made so far and returns the mock, which is truthy, so `&&` goes
  // on to the request. Without an evaluation among the tasks no second request follows, hence the
  // single call below.
  expect(
    answer({ findAppTaskByMonth: [tasks[0]] }).mockClear() && (await getTaskApi({ page: 1, type: '1' })),
  ).toHaveLength(1)
  expect(http.get).toHaveBeenCalledTimes(1)
})

test('who takes an interest comes with positions, and without them when they can’t be had', async () => {
  const items = [{ member: { id: 'm' } }, { member: { id: 'n' } }]
  answer({ 'love-me-people': { items }, getPositionByMemberId: [{ id: 'm', majoyPosition: { name: 'Inspector' } }] })
  // The positions name only `m`, so `n` comes back unchanged.
  expect((await getInterestApi({ page: 1 })).items).toEqual([{ member: { id: 'm', jobName: 'Inspector' } }, items[1]])
  answer({ 'love-me-people': { items } })
  expect((await getInterestApi({ page: 1 })).items).toEqual(items)
})
