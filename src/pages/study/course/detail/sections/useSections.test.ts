/*
 * Runs `useSections` outside any component, with a made-up page and viewers, and drives it through
 * `beginLearning`. The tests look at what follows a tap: whether the PDF opener is called, the
 * sign-in is offered or the video player is shown. Router, actions and stores are shared by the
 * whole file, so settings made in one test stay for the next.
 */
import { flushPromises } from '@vue/test-utils'
import { expect, test, vi } from 'vitest'
import { effectScope, reactive, ref, shallowRef } from 'vue'
import { createMemoryHistory, createRouter } from 'vue-router'
import { serveActions } from '@/common/dispatch'
import { setRouter } from '@/common/navigation/navigation'
import { useSysStore } from '@/common/stores/sys/sys.store'
import type { CourseChapter, CourseSection } from '@/contracts/course'
import type { CoursePage } from '../coursePage'
import { useSections } from './useSections'

/**
 * Hoisted because `vi.mock` is moved above the imports, where an ordinary constant wouldn't exist
 * yet. It answers true, which makes `beginLearning` stop at the sign-in.
 */
const offerSignIn = vi.hoisted(() => vi.fn(() => true))
vi.mock('@/common/guests/guests', async (original) => ({
  ...(await original<object>()),
  browseDetailApp: offerSignIn,
}))

/**
 * One route takes every path, so a test can move between pages without declaring them.
 */
const router = createRouter({ history: createMemoryHistory(), routes: [{ path: '/:page*', component: {} }] })
setRouter(router, async () => undefined)
// `whyHeldBack` asks for fresh progress before it refuses a section. This answer changes nothing,
// so a section that was held back stays so.
serveActions({ updateCourseProgress: async () => ({ updateCourseProgress: async () => undefined }) })

/**
 * `rights` goes into the page's state, so an empty object means neither `canPlay` nor `canTry`.
 * With no player there is nothing to commit before the order is checked. The effect scope owns the
 * watcher that `useSections` sets up.
 */
function open(rights: object, openLog = async () => undefined as void, isOpenPreview = false) {
  const toPDF = vi.fn(async () => undefined)
  const state = reactive({ activePlayer: 'c-default', ...rights })
  const page = {
    state,
    courseId: 'c',
    params: ref({}),
    player: shallowRef(null),
    routeName: 'course-detail-index',
    isOpenPreview,
  } as unknown as CoursePage
  const { beginLearning } = effectScope().run(() =>
    useSections(page, { toPDF, log: { openLog }, whenPlayers: async () => undefined } as unknown as Parameters<
      typeof useSections
    >[1]),
  )!
  return { toPDF, state, beginLearning }
}

test('a document opens once its log is there, unless the member has gone elsewhere', async () => {
  // Replaced by the resolver of the pending log as soon as `openLog` is called, so the test
  // decides when the log is there.
  let opened = () => undefined as void
  const { toPDF, state, beginLearning } = open(
    { canPlay: true },
    () => new Promise<void>((resolve) => (opened = resolve)),
  )
  const section = { id: 's', resourceId: 'r', sectionType: 1 } as CourseSection
  const chapter = { id: '1', courseChapterSections: [section] } as unknown as CourseChapter

  await router.push('/course')
  // The calls add up over both rounds. The first stays on /course and opens the document; the
  // second leaves for /elsewhere while the log is pending, so the count remains 1.
  for (const [next, calls] of [
    ['/course', 1],
    ['/elsewhere', 1],
  ] as const) {
    // Not awaited, as it can't end before `opened()` is called. The flush after it lets it get as
    // far as `openLog`; without that, `opened` would still be the old function.
    void beginLearning('tap', chapter, section)
    await flushPromises()
    await router.push(next)
    opened()
    await flushPromises()
    expect([toPDF.mock.calls.length, state.activePlayer]).toEqual([calls, 'c-default'])
  }
})

test.each([
  ['what must be bought', {}, {}, 0],
  ['a trial, whatever comes before it', {}, { isTrialWatch: true }, 1],
  ['a trial in its turn alone, once the course is bought', { canPlay: true }, { isTrialWatch: true }, 0],
  ['what is next', { canPlay: true }, { required: 0 }, 1],
])('a tap opens or refuses %s', async (_, rights, more, calls) => {
  const { toPDF, beginLearning } = open(rights)
  const section = { id: 's', resourceId: 'r', sectionType: 1, ...more } as CourseSection
  // Optional only in the row that names `required`. In the others an unfinished, required section
  // comes first, which the trial passes over only while `canPlay` is missing.
  const before = { id: 'b', resourceId: 'b', sectionType: 1, required: 'required' in more ? 0 : 1 } as CourseSection
  await beginLearning('tap', { id: '1', name: '', learnSequence: 1, courseChapterSections: [before, section] }, section)
  expect(toPDF).toHaveBeenCalledTimes(calls)
})

test('guests are offered the sign-in, not told to finish what they can’t', async () => {
  const { beginLearning } = open({ canPlay: true }, undefined, true)
  const [before, section] = ['b', 's'].map(
    (id) => ({ id, resourceId: id, sectionType: 1, required: 1 }) as CourseSection,
  )
  const chapter = { id: '1', name: '', learnSequence: 1, courseChapterSections: [before!, section!] }
  await beginLearning('tap', chapter, section!)
  // Nothing in this file resets the mock, so the single call also means that no earlier test
  // offered the sign-in.
  expect(offerSignIn).toHaveBeenCalledTimes(1)
})

test('guests see a trial video by the address that is open to them', async () => {
  const getCloudFilePreviewWithNoAuth = vi.fn(async () => ({ url: 'film.mp4' }) as never)
  serveActions({ getCloudFilePreviewWithNoAuth: async () => ({ getCloudFilePreviewWithNoAuth }) })
  // Set before the tap, together with the served action, because the video is looked up during
  // `beginLearning`.
  useSysStore().cloudFileConfig = { cloudFileOpen: '1' }
  const { state, beginLearning } = open({}, undefined, true)
  // Being a trial, it skips both the sign-in and the order check and is opened at once, even
  // though the state grants no rights.
  const section = { id: 's', resourceId: 'r', sectionType: 6, isTrialWatch: true } as unknown as CourseSection
  await beginLearning('tap', { id: '1', name: '', courseChapterSections: [section] }, section)
  expect(getCloudFilePreviewWithNoAuth).toHaveBeenCalledTimes(1)
  // The state starts at `c-default`, so this value shows that the file was found and handed to the
  // player.
  expect(state.activePlayer).toBe('c-video')
})
