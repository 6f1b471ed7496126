import { flushPromises } from '@vue/test-utils'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { effectScope, reactive, ref, shallowRef } from 'vue'
import { serveActions } from '@/common/dispatch'
import { setTransport } from '@/common/request/http'
import { root } from '@/common/root'
import { useLoginStore } from '@/common/stores/login/login.store'
import { useStudyStore } from '@/common/stores/study/study.store'
import { useSubjectStore } from '@/common/stores/study/subject.store'
import type { SuperviseProgress } from '@/components/study/CourseVideo/section.types'
import { makeStudyBook } from '@/pages/study/shared/site/studyBook'
import { makeSuperviseBook } from '@/pages/study/site/superviseBook'
import { answer, editionGlobals, makeMemory, makeToken, stateOf } from '~/local/site/backend'
import type { CoursePage } from '../coursePage'
import type { StudyLog } from '../guards/useStudyLog'
import { useSupervision } from './useSupervision'

/**
 * `vi.mock` is moved above the imports, so the function it uses has to be hoisted as well.
 */
const told = vi.hoisted(() => vi.fn(async () => undefined))
vi.mock('@/common/feedback/feedback', async (original) => ({ ...(await original<object>()), alertBox: told }))

let memory: ReturnType<typeof makeMemory>
/** The last word of each address that was asked for, and what becomes of the next requests. */
let asked: string[]
/**
 * One entry is used up by each request: "down" never reaches the service, "lost" is carried out
 * there but its answer is dropped. Once the list is empty all goes well.
 */
let line: ('ok' | 'lost' | 'down')[]
let settings: () => Promise<void>
// Looks `settings` up at each call, so a test can replace it after the action has been registered.
serveActions({ getSuperviseSubjectConfig: async () => ({ getSuperviseSubjectConfig: () => settings() }) })

const book = () => stateOf(memory, 'supervision', makeSuperviseBook)
const subjectId = () => memory.company.subjects.foreman.id
/**
 * Gives the watchers and computed values an owner, as no component is mounted here.
 */
const scope = effectScope()
function signIn(n: number): void {
  const member = memory.company.members[n]!
  root.global.currentUser = member as unknown as typeof root.global.currentUser
  Object.assign(useLoginStore(), { isLogin: true, authorization: `Bearer__${makeToken(member).access_token}` })
}

beforeEach(() => {
  vi.useFakeTimers()
  vi.spyOn(console, 'warn').mockReturnValue()
  localStorage.clear()
  told.mockClear()
  memory = makeMemory(() => undefined)
  Object.assign(window, editionGlobals(memory.company, 'http://site.test'))
  signIn(0)
  asked = []
  line = []
  // The override comes after the spread, so a section opens without a face and the tests begin
  // with nothing shown.
  settings = async () =>
    useSubjectStore().SET_SUPERVISE_CONFIG({ ...book().subjects.get(subjectId()), videoStartFace: 0 })
  setTransport(async ({ url, method, headers, body }) => {
    // Noted before its fate is known: a request that fails is in the list too, and a second
    // attempt shows as a second entry.
    asked.push(url.split('/').pop()!)
    const fate = line.shift() ?? 'ok'
    if (fate === 'down') throw new Error('down')
    const { status, content } = await answer(memory, {
      method,
      url: new URL(url, 'http://site.test'),
      headers: Object.fromEntries(Object.entries(headers).map(([name, value]) => [name.toLowerCase(), value])),
      bytes: Buffer.from(String(body ?? '')),
    })
    // Thrown only after `answer` has run, so the service has already counted what the page
    // believes lost.
    if (fate === 'lost') throw new Error('lost')
    return { status, body: String(content) }
  })
})
afterEach(() => vi.useRealTimers())

/** The course page with a video that has just loaded. */
async function open() {
  const { courseChapters } = stateOf(memory, 'study', makeStudyBook).courses.find(
    ({ id }) => id === memory.company.courses.machine.id,
  )!
  const section = courseChapters[0]!.courseChapterSections[0]!
  useStudyStore().$patch({ courseChapters, courseInfo: { id: section.courseId }, activeSectionData: section })
  // At 200 and "ended": a passed check doesn't start the video again, which is why `doPlay` can be
  // expected to stay at 0.
  const video = { getVideoCurrentTime: () => 200, getPlayerStatus: () => 'ended', doPause: vi.fn(), doPlay: vi.fn() }
  const player = shallowRef<typeof video | null>(null)
  const state = reactive({ activePlayer: 'c-video', selectedSection: section, hasFailed: false })
  const supervision = scope.run(() =>
    useSupervision({
      state,
      player,
      params: ref({ isSupervise: 'true', subjectId: subjectId() }),
    } as unknown as CoursePage),
  )!
  // Set only now, because the composable watches for a change of player and doesn't look at the
  // one it starts with.
  player.value = video
  // The wrapped log registers the section after its own restart; awaiting it means that
  // registration has succeeded or been refused by the time a test goes on.
  await supervision.around({ restartLog: async () => undefined } as unknown as StudyLog).restartLog()
  const tell = (studyTime: number, isBeforeDestroy = false) =>
    (
      supervision.watching.value as { onCommitSuperviseVideoProgress: (progress: SuperviseProgress) => void }
    ).onCommitSuperviseVideoProgress({ studyTime, lessonLocation: studyTime, isBeforeDestroy })
  return { supervision, state, player, video, tell }
}
async function settle(): Promise<void> {
  // Steps of a second, with promises running in between, cover the pause in `post` and the
  // requests that follow it. The alert's texts are imported on demand and are waited for last.
  for (let n = 0; n < 5; n++) await vi.advanceTimersByTimeAsync(1000)
  await vi.dynamicImportSettled()
}

test('over a bad line each report arrives, the end after the last of them', async () => {
  const { tell, state } = await open()
  asked.length = 0
  line = ['lost']
  tell(60)
  // Both readings are noted before the first request leaves, so that request already carries 75.
  // It is lost and sent again, then the end follows: "hour", "hour", "end", and no separate
  // request for 60.
  tell(75, true)
  await settle()
  expect(asked).toEqual(['hour', 'hour', 'end'])
  const [{ logs, ended }] = book().studies as [ReturnType<typeof book>['studies'][0]]
  expect([[...logs.values()], ended.length, state.hasFailed]).toEqual([[75], 1, false])
})

test('what the service can’t hear stops the study, and is told by the same member’s next visit alone', async () => {
  const first = await open()
  // A report uses two of these, the first attempt and the second; more are lined up so that
  // nothing gets through by chance.
  line = ['down', 'down', 'down', 'down']
  first.tell(60)
  await settle()
  expect([first.state.activePlayer, told.mock.calls.length]).toEqual(['c-default', 1])
  const [study] = book().studies
  line = []
  signIn(1)
  await open()
  // The other member's visit sends nothing of this log: `tellRest` picks reports by member.
  expect([...study!.logs.values()]).toEqual([0])
  signIn(0)
  await open()
  // The owner's visit first tells the 60 seconds left over, then registers, which adds a new log
  // at 0.
  expect([...study!.logs.values()]).toEqual([60, 0])
})

test('whoever starts the video meets the open check, and the next section waits for it', async () => {
  const { supervision, video } = await open()
  const end = vi.fn()
  // Not awaited, as it settles only when no check is left. The loop below passes them one by one.
  void supervision.hasPassedAll().then(end)
  for (const codeTimes of [1, 2, 3]) {
    await flushPromises()
    expect([
      supervision.popup.value.superviseType,
      supervision.popup.value.isShowSupervisePop,
      end.mock.calls.length,
    ]).toEqual([1, true, 0])
    // Closing the popup doesn't settle the check: it is still owed, so an attempt to play brings
    // the popup back.
    supervision.popup.value.onSwitchSupervisePop()
    supervision.whenPlays()
    expect([supervision.popup.value.isShowSupervisePop, video.doPlay.mock.calls.length]).toEqual([true, 0])
    // The count is the new total, not a step. It goes into the plan, and the next open code
    // follows until the third.
    supervision.popup.value.onSuperviseSubmitSuccess({ codeTimes })
  }
  await flushPromises()
  expect(end).toHaveBeenCalledWith(true)
})

test('a subject that may not be studied now is refused here too, and so is one whose settings can’t be had', async () => {
  settings = () => Promise.reject({ returnCode: '2', returnMsg: 'No places are left today' })
  expect((await open()).state.hasFailed).toBe(true)
  // The alert comes after an import, so it can be later than `hasFailed`, which is set at once.
  await vi.dynamicImportSettled()
  expect(told).toHaveBeenCalledWith(expect.objectContaining({ message: 'No places are left today' }))

  // A plain error has no `returnMsg`, but the study must stop all the same.
  settings = () => Promise.reject(new Error('lost'))
  expect((await open()).state.hasFailed).toBe(true)
})
