/*
 * Checks what openActivity hands to the navigation for each kind of activity, and that a failed
 * purchase check opens nothing. Navigation, purchase and member are mocked, so only the choice of
 * target and its arguments is tested.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { openPage } from '@/common/navigation/navigation'
import { openThing } from '@/common/navigation/openThing'
import { openActivity } from './openActivity'
import { hasBought } from './openClass'

vi.mock('@/common/navigation/navigation', () => ({ openPage: vi.fn(), currentPage: () => 'class' }))
vi.mock('@/common/navigation/openThing', () => ({ openThing: vi.fn() }))
vi.mock('./openClass', () => ({ hasBought: vi.fn(async () => true) }))
vi.mock('./member', () => ({ memberId: async () => 'm' }))
// Clears the recorded calls but keeps the implementations: hasBought goes on answering true, and
// no call of an earlier row can pass for this one's.
beforeEach(() => vi.clearAllMocks())

const times = { startTime: 1, endTime: 2 }
/**
 * The id and status come from the class, the times from the activity.
 */
const ofClass = { businessId: 'class', start: 1, end: 2, status: 6 }
test.each([
  ['exam', 1, ['exam', '7']],
  ['assessment', 2, ['assessment', '7', ofClass]],
  ['questionnaire, which counts for the class', 3, ['assessment', '7', ofClass]],
  ['live, on whichever service', 4, ['live', '7']],
  ['homework', 5, [{ path: '/workDetails/null/7', query: { memberId: 'm' } }]],
  ['course, which was bought with the class', 8, ['course', '7', { classId: 'class' }]],
])('a class opens its %s', async (_, businessType, opened) => {
  await openActivity({ businessType, businessId: '7', ...times }, { id: 'class', className: '', status: 6 })
  // Homework goes through openPage, all others through openThing, so one of the two has no call.
  expect(vi.mocked(openThing).mock.lastCall ?? vi.mocked(openPage).mock.lastCall).toEqual(opened)
})

test('whoever has bought a class isn’t asked to buy its course because an answer got lost', async () => {
  // Rejects once only; later calls would get true again.
  vi.mocked(hasBought).mockRejectedValueOnce({ status: 503 })
  await openActivity({ businessType: 8, businessId: '7', ...times }, { id: 'class', className: '' })
  expect(openThing).not.toHaveBeenCalled()
})
