/*
 * Runs the study of documents on fake time and reads off what reached the commit action. Opening a
 * log stores log1, log2 and so on, so the names in the commits show when a new log began and which
 * one was closed. Clock, log numbers, local storage and study store are shared by the tests and
 * therefore reset before each.
 */
import { mount } from '@vue/test-utils'
import { afterEach, beforeEach, expect, onTestFinished, test, vi } from 'vitest'
import { defineComponent, h, KeepAlive, nextTick, ref } from 'vue'
import { bus } from '@/common/bus'
import { serveActions } from '@/common/dispatch'
import { root } from '@/common/root'
import { useStudyStore } from '@/common/stores/study/study.store'
import CoursePdfSection from './CoursePdfSection.vue'
import { makeReadingTime } from './readingTime'
import { useDocumentStudy } from './useDocumentStudy'

vi.mock('@/common/navigation/pageParams', () => ({ usePageParams: () => ({ value: {} }) }))
const commit = vi.fn()
let logs = 0
serveActions({
  commitDocProgress: async () => ({ commitDocProgress: commit }),
  startProgress: async () => ({
    // The id has to be put into the store, because each commit looks its log up there.
    startProgress: async (id: string) => useStudyStore().SET_STUDY_LOG_ID({ key: id, val: `log${++logs}` }),
  }),
})
beforeEach(() => {
  vi.useFakeTimers()
  logs = 0
  localStorage.clear()
  root.global.currentUser = { id: 'anna' } as typeof root.global.currentUser
  // mockReset also drops one-time answers that an earlier test queued and didn't use up.
  commit.mockReset().mockResolvedValue(undefined)
  useStudyStore().$reset()
})
afterEach(() => vi.useRealTimers())

/**
 * A commit with `flush` closes its log and is listed as `log1 end`.
 */
const told = () => commit.mock.calls.map(([{ logId, flush }]) => (flush ? `${logId} end` : logId) as string)

test('a document tells its time while it is open, ends once, and counts anew after each return', async () => {
  const isShown = ref(true)
  const Page = defineComponent(() => {
    useDocumentStudy({ isCounted: () => true, sectionId: () => 's', lessonLocation: () => 4 })
    return () => h('p')
  })
  const host = mount(() => h(KeepAlive, () => (isShown.value ? h(Page) : undefined)))
  // Commits are due 10 s and 60 s after the start; the extra 100 ms keep the check off the edge.
  await vi.advanceTimersByTimeAsync(60_100)
  expect(told()).toEqual(['log1', 'log1'])
  // KeepAlive only deactivates the page, so its log has to end without an unmount.
  isShown.value = false
  await nextTick()
  await vi.advanceTimersByTimeAsync(60_100)
  expect(told().slice(2)).toEqual(['log1 end'])

  isShown.value = true
  await vi.advanceTimersByTimeAsync(10_100)
  document.dispatchEvent(new Event('pause'))
  await vi.advanceTimersByTimeAsync(60_100)
  document.dispatchEvent(new Event('resume'))
  await vi.advanceTimersByTimeAsync(10_100)
  // The pause closed log2 and the resume opened log3, which has been told once after 10 s and is
  // closed by this unmount.
  host.unmount()
  await vi.advanceTimersByTimeAsync(60_100)
  expect(told().slice(3)).toEqual(['log2', 'log2 end', 'log3', 'log3 end'])
})

test('a late answer leaves a newer log alone, and another device ends the study', async () => {
  const study = useStudyStore()
  const raised = vi.fn()
  const end = bus.on('antiBrushingCourse', raised)
  study.SET_STUDY_LOG_ID({ key: 's', val: 'old' })
  const time = makeReadingTime({ id: 's', ofCourse: true })
  // The log changes while the commit is under way. Its answer may only replace the log it was sent
  // for, which was `old`, so `late` is dropped.
  commit.mockImplementationOnce(async () => {
    study.SET_STUDY_LOG_ID({ key: 's', val: 'new' })
    return { studyTempLogId: 'late' }
  })
  await time.commit()
  expect(study.logIds.s).toBe('new')
  commit.mockRejectedValueOnce({ status: 422, body: { errorCode: 40920 } })
  // Ending sends a last commit; the code 40920 in its refusal raises the event instead of a
  // warning.
  await time.end()
  expect(raised).toHaveBeenCalledOnce()
  // This `end` takes the listener off the bus; it isn't the end of the reading time.
  end()
})

test('the service times the reading itself; only what it missed is told in seconds, and out of sight nothing counts', async () => {
  // A commit that the service can time itself carries no studyTime, hence the undefined entries
  // below.
  const seconds = () => commit.mock.calls.map(([sent]) => sent.studyTime as number | undefined)
  const look = (state: string) => {
    vi.spyOn(document, 'visibilityState', 'get').mockReturnValue(state as DocumentVisibilityState)
    document.dispatchEvent(new Event('visibilitychange'))
  }
  const page = mount(
    defineComponent(() => {
      useDocumentStudy({ isCounted: () => true, sectionId: () => 's' })
      return () => h('p')
    }),
  )
  // After a failure the service is owed the time, so the next commit carries the whole of it: 60,
  // not the 50 since the refusal.
  commit.mockRejectedValueOnce({ status: 503, body: {} })
  await vi.advanceTimersByTimeAsync(60_100)
  // Refused after 10 s, told after the minute.
  expect(seconds()).toEqual([undefined, 60])
  look('hidden')
  await vi.advanceTimersByTimeAsync(200_000)
  expect(seconds().slice(2)).toEqual([undefined])
  look('visible')
  // Being visible again opened a new log. Its five seconds are all that stays in local storage,
  // since its closing commit fails.
  await vi.advanceTimersByTimeAsync(5000)
  commit.mockRejectedValueOnce({ status: 0, body: {} })
  page.unmount()
  // The unmount doesn't wait for the last commit, so its promises are given a turn here.
  await vi.advanceTimersByTimeAsync(0)
  expect(
    Object.keys(localStorage).map(
      (key) => (JSON.parse(localStorage[key] as string) as { commit: { studyTime: number } }).commit.studyTime,
    ),
  ).toEqual([5])
})

test.each(['browser', 'container'])(
  'a document that opens while the phone is put away counts once it is back: %s',
  async (where) => {
    const isBrowser = where === 'browser'
    // In each run only one sign says that the phone is put away: visibilityState in the browser,
    // root.isResume in the container.
    const seen = vi.spyOn(document, 'visibilityState', 'get').mockReturnValue(isBrowser ? 'hidden' : 'visible')
    if (!isBrowser) Object.assign(window, { Utils: {} })
    root.isResume = isBrowser
    onTestFinished(() => {
      seen.mockRestore()
      root.isResume = true
      Reflect.deleteProperty(window, 'Utils')
    })
    useStudyStore().SET_STUDY_LOG_ID({ key: 's', val: 'opened' })
    const page = mount(
      defineComponent(() => {
        useDocumentStudy({ isCounted: () => true, sectionId: () => 's' })
        return () => h('p')
      }),
    )
    await vi.advanceTimersByTimeAsync(200_000)
    // The log that was already open is closed, and 200 s out of sight add no further commit.
    expect(told()).toEqual(['opened end'])
    seen.mockReturnValue('visible')
    root.isResume = true
    document.dispatchEvent(new Event(isBrowser ? 'visibilitychange' : 'resume'))
    await vi.advanceTimersByTimeAsync(10_100)
    expect(told()).toEqual(['opened end', 'log1'])
    page.unmount()
  },
)

test('a document that Forward brings back counts for itself, not for the section that was opened since', async () => {
  const study = useStudyStore()
  // The store points to the video, so a commit for `other` would mean that the document had used
  // the active section's log.
  study.$patch({ activeSectionData: { id: 'video' }, logIds: { video: 'other' } })
  const page = mount(CoursePdfSection, {
    props: { options: { id: 'pdf', needCommitProgress: true } },
    global: { stubs: { CPdf: { template: '<i />', methods: { progressAPI: () => ({ pageNum: 0 }) } } } },
  })
  await vi.advanceTimersByTimeAsync(10_100)
  page.unmount()
  await vi.advanceTimersByTimeAsync(0)
  expect(told()).toEqual(['log1', 'log1 end'])
})
