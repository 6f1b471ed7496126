/*
 * Runs what happens after a section ends against the real study store and an in-memory router,
 * with stubs answering the service actions. The helper `end` sets up `useMovingOn`, reports the
 * end of the section and returns while `checkCourseJump` is still pending. Each test then settles
 * that question through `tellNext` or `fail` and looks at the dialog or at the calls of
 * `validateCourseInfo`. Store, router and stubs are shared between tests, so `end` resets the
 * route and the call count.
 */
import { flushPromises } from '@vue/test-utils'
import { expect, test, vi } from 'vitest'
import { effectScope, reactive, ref, shallowRef } from 'vue'
import { createMemoryHistory, createRouter } from 'vue-router'
import { serveActions } from '@/common/dispatch'
import { setRouter } from '@/common/navigation/navigation'
import { useStudyStore } from '@/common/stores/study/study.store'
import type { CourseSection } from '@/contracts/course'
import type { CoursePage } from '../coursePage'
import { useMovingOn } from './useMovingOn'

const router = createRouter({ history: createMemoryHistory(), routes: [{ path: '/:page*', component: {} }] })
setRouter(router, async () => undefined)
const validateCourseInfo = vi.fn()
const isHeldInSubject = vi.fn(async () => false)
/**
 * Both are replaced whenever `checkCourseJump` is called, so they settle the latest question only.
 */
let tellNext = () => undefined as void
let fail = () => undefined as void
serveActions({
  updateCourseProgress: async () => ({ updateCourseProgress: async () => undefined }),
  courseHasFinished: async () => ({ courseHasFinished: async () => ({ success: true }) }),
  checkCourseJump: async () => ({
    checkCourseJump: () =>
      new Promise((resolve, reject) => {
        tellNext = () => resolve({ resourceId: 'next' })
        fail = () => reject(new Error('no network'))
      }),
  }),
  isHeldInSubject: async () => ({ isHeldInSubject }),
  validateCourseInfo: async () => ({ validateCourseInfo }),
})

const section = { id: 's', resourceId: 's', sectionType: 6 } as CourseSection
Object.assign(useStudyStore(), {
  courseChapters: [{ id: '1', name: '', courseChapterSections: [section] }],
  activeChapter: '1',
  activeSection: 's',
})
// With a time of 1, the first tick of the countdown already moves on.
useStudyStore().SET_PLAYER_CONFIG({ autoCut: { open: 1, time: 1 } })

/** The last section of a course has ended; the service says what follows. */
async function end(selectedSection = section) {
  const isRating = ref(false)
  // `isPlain` and `isPreview` are absent and so falsy: progress is updated and the dialog is used
  // instead of `goOn`.
  const page = {
    state: reactive({ selectedSection }),
    courseId: 'c',
    subjectId: 'subject',
    params: ref({}),
    player: shallowRef(null),
  } as unknown as CoursePage
  const parts = { courseBus: { emit: () => undefined }, isRating: () => isRating.value } as unknown as Parameters<
    typeof useMovingOn
  >[1]
  const movingOn = effectScope().run(() => useMovingOn(page, parts))!
  // This must come before `playerEnded`, because `moveOn` notes the current page first and later
  // compares it with where the member is.
  await router.push('/course')
  validateCourseInfo.mockClear()
  movingOn.playerEnded()
  // Lets `courseHasFinished` answer, so that `checkCourseJump` has been asked and `tellNext`
  // belongs to this run.
  await flushPromises()
  return { movingOn, isRating }
}
// Only intervals are faked; `flushPromises` still needs real scheduling.
vi.useFakeTimers({ toFake: ['setInterval', 'clearInterval'] })
async function secondPasses(): Promise<void> {
  await flushPromises()
  vi.advanceTimersByTime(1100)
  await flushPromises()
}

test.each([
  ['the next course starts by itself', '/course', 1],
  ['not for a member who has gone elsewhere', '/elsewhere', 0],
])('%s', async (_, next, calls) => {
  await end()
  await router.push(next)
  tellNext()
  await secondPasses()
  expect(validateCourseInfo).toHaveBeenCalledTimes(calls)
})

test('it waits until the course is rated', async () => {
  const { movingOn, isRating } = await end()
  tellNext()
  await flushPromises()
  // The rating starts during the countdown: the watcher closes the dialog, clears the timer and
  // remembers that the dialog is owed, which `resume` relies on.
  isRating.value = true
  await secondPasses()
  expect([movingOn.end.showPlayEndModal, validateCourseInfo.mock.calls.length]).toEqual([false, 0])
  isRating.value = false
  movingOn.resume()
  await secondPasses()
  expect(validateCourseInfo).toHaveBeenCalledTimes(1)
})

test('a lost answer about the next course stops nothing within this one, and never calls it the end', async () => {
  const chapter = useStudyStore().courseChapters[0]!
  // With a second section the way on doesn't depend on the lost answer; with one section
  // `nextCourse` stays undefined and no dialog opens.
  for (const [sections, isAsked] of [
    [[section, { ...section, id: 't', resourceId: 't' }], true],
    [[section], false],
  ] as const) {
    chapter.courseChapterSections = [...sections]
    const { movingOn } = await end()
    fail()
    await flushPromises()
    expect(movingOn.end.showPlayEndModal).toBe(isAsked)
    // A running countdown would otherwise reach into the next round.
    movingOn.close()
  }
})

test('nothing is promised that the order of the subject, or of the course, keeps closed', async () => {
  const study = useStudyStore()
  const chapter = { id: '1', name: '', courseChapterSections: [section] }
  const behind = { ...section, id: 't', required: 1, sectionType: 1 } as CourseSection
  for (const chapters of [
    [chapter],
    [chapter, { id: '2', name: '', learnSequence: 1, courseChapterSections: [behind, { ...section, id: 'u' }] }],
  ]) {
    study.courseChapters = chapters
    // Holds for one question, which is asked only once `tellNext` has given an id; it turns 'next'
    // into no next course.
    isHeldInSubject.mockResolvedValueOnce(true)
    const { movingOn } = await end()
    tellNext()
    await flushPromises()
    expect([movingOn.end.showPlayEndModal, movingOn.end.confirmButtonText]).toEqual([true, 'mrl.105052'])
    await secondPasses()
    expect(validateCourseInfo).not.toHaveBeenCalled()
    movingOn.close()
  }
})

test.each([
  ['section', [{ ...section, id: 't' }]],
  ['course', []],
])('what the service learns late opens the way to the next %s in the dialog that stands already', async (_, after) => {
  const study = useStudyStore()
  study.courseChapters = [
    { id: '1', name: '', learnSequence: 1, courseChapterSections: [{ ...section, required: 1 }, ...after] },
  ]
  // Read back from the store to get the reactive object; a change to the plain one wouldn't wake
  // the watcher.
  const [held] = study.courseChapters[0]!.courseChapterSections
  isHeldInSubject.mockResolvedValueOnce(true)
  const { movingOn } = await end(held)
  tellNext()
  await flushPromises()
  const shown = () => [movingOn.end.playEndTipsText, movingOn.end.confirmButtonText]
  expect(shown()).toEqual(['mrl.303396753489661952', 'mrl.105052'])
  // Finishing the section while the dialog is open runs `playerEnded` again, which asks anew about
  // the next course; this time `isHeldInSubject` says false.
  held!.finishStatus = 2
  // The second question must be pending before `tellNext` is called, or the call would hit the
  // first promise, which is already settled.
  await flushPromises()
  tellNext()
  await flushPromises()
  expect(shown()).toEqual(['mrl.252347449828577280', '1s mrl.tips.nextSection'])
  movingOn.close()
})
