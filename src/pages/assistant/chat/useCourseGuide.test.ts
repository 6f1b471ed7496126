/*
 * Checks with fake timers when a question handed over by a course is written, asked or held back.
 * The steps build on each other: one guide serves them all, and the marks on `window` carry over
 * from one step to the next.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { effectScope } from 'vue'
import * as history from '../shared/history.api'
import { noteQuestion, useCourseGuide } from './useCourseGuide'

const page = { write: vi.fn(), show: vi.fn(), ask: vi.fn() }
const guide = effectScope().run(() => useCourseGuide(page))!
const latest = vi.spyOn(history, 'getHistoryListByKnowledgeIdApi')
beforeEach(() => {
  vi.useFakeTimers()
  vi.clearAllMocks()
})

test('a question is asked once, also when the last conversation can’t be loaded, and not after the member has gone', async () => {
  const question = { knowledgeId: '1', content: encodeURIComponent('合格 100%？'), askId: '7', isAddOne: '1' }
  await guide.enter(question, true)
  // No question has been noted yet, so the last conversation isn't looked up.
  expect([latest.mock.calls.length, page.write.mock.lastCall]).toEqual([0, ['合格 100%？']])
  await vi.advanceTimersByTimeAsync(1000)
  // Stopped at 1000 of 1500 ms. The id is marked as asked when the timer fires, so '7' still
  // counts as new below.
  guide.stop()
  await vi.advanceTimersByTimeAsync(5000)
  expect(page.ask).not.toHaveBeenCalled()

  noteQuestion()
  latest.mockRejectedValue(new Error('lost'))
  await guide.enter(question, true)
  await vi.advanceTimersByTimeAsync(1500)
  expect([latest.mock.calls.length, page.show.mock.calls.length, page.ask.mock.calls]).toEqual([
    1,
    0,
    [['合格 100%？', true]],
  ])

  // Back to the same entry, and a link with a question of its own.
  await guide.enter(question, true)
  // '7' is already marked and '8' isn't handed over: both write an empty box and start no timer.
  await guide.enter({ ...question, askId: '8' }, false)
  await vi.advanceTimersByTimeAsync(5000)
  expect([page.ask.mock.calls.length, page.write.mock.lastCall]).toEqual([1, ['']])
})
