/*
 * Checks `usePrice` with a mocked price action: first how answers, failures and the pay switch
 * change what the member may do, then which id is priced. `sell` sets the switch in the rules,
 * `open` builds the smallest page that `usePrice` reads, and `ask` stands for the service.
 */
import { expect, test, vi } from 'vitest'
import { reactive, ref } from 'vue'
import { serveActions } from '@/common/dispatch'
import { useStudyStore } from '@/common/stores/study/study.store'
import { useSysStore } from '@/common/stores/sys/sys.store'
import type { CoursePage } from './coursePage'
import { usePrice } from './usePrice'

vi.mock('@/common/session/session', async (original) => ({
  ...(await original<object>()),
  whenRules: async () => ({}),
}))
const ask = vi.fn()
serveActions({ getGoodsPriceInfoUpgrade: async () => ({ getGoodsPriceInfoUpgrade: ask }) })

const open = (params: object, subjectId = '') => {
  const state = reactive({ canPlay: false })
  return {
    state,
    ...usePrice({
      state,
      params: ref(params),
      courseId: 'c',
      subjectId,
      isOpenPreview: false,
    } as unknown as CoursePage),
  }
}
const sell = (paySwitch: number) =>
  useSysStore().SET_RULE_CONFIG_ALL({ KNOWLEDGE_OPERATION_PAY_CONFIG: { value: JSON.stringify({ paySwitch }) } })

test('only an answer lets the member study', async () => {
  sell(1)
  const course = open({ isCoursePreview: 'true' })
  ask.mockRejectedValueOnce(new Error('lost'))
  await expect(course.refreshPriceInfo()).rejects.toThrow()
  // A lost answer rejects and leaves both flags false, so a price that couldn't be had never
  // counts as nothing to pay.
  expect([course.state.canPlay, course.isKnown()]).toEqual([false, false])
  ask.mockResolvedValueOnce({ tipStatus: 5 })
  await course.refreshPriceInfo()
  // Status 5 is an answer, so the price is known, but only status 1 opens the course;
  // `isCoursePreview` makes it a trial.
  expect([course.state.canPlay, course.isKnown(), useStudyStore().trialWatchInfo]).toEqual([
    false,
    true,
    { businessId: 'c', isCanPreview: true },
  ])
  ask.mockResolvedValueOnce({ tipStatus: 1 })
  await course.refreshPriceInfo()
  expect(course.state.canPlay).toBe(true)
  sell(0)
  const free = open({})
  await free.refreshPriceInfo()
  // The three calls are the failure, the 5 and the 1: with the switch off the course is free
  // without asking.
  expect([free.state.canPlay, ask.mock.calls.length]).toEqual([true, 3])
})

test.each([
  ['the course', {}, '', 'c'],
  ['the class that has it', { classId: 'k' }, '', 'k'],
  ['the course in a learning package', { classId: 'k', type: 8 }, '', 'c'],
  ['the subject', { type: '6', sourceId: 's' }, 's', 's'],
])('what is priced: %s', async (_, params, subjectId, id) => {
  sell(1)
  // The reset drops the calls counted by earlier cases, so the expectation below sees this case's
  // id alone.
  ask.mockReset().mockResolvedValue({ tipStatus: 1 })
  await open(params, subjectId).refreshPriceInfo()
  expect(ask).toHaveBeenCalledWith({ id })
})
