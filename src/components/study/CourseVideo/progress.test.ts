import { flushPromises, mount } from '@vue/test-utils'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { defineComponent, h } from 'vue'
import { bus } from '@/common/bus'
import { serveActions } from '@/common/dispatch'
import { t } from '@/common/i18n/i18n'
import { setTransport } from '@/common/request/http'
import { root } from '@/common/root'
import { useLoginStore } from '@/common/stores/login/login.store'
import { usePersistenceStore } from '@/common/stores/persistence/persistence.store'
import { usePlayersStore } from '@/common/stores/study/players.store'
import { useStudyStore } from '@/common/stores/study/study.store'
import { makeStudyClock } from '@/components/players/VideoPlayer/studyClock'
import actions from '@/pages/study/shared/actions'
import { registerStudy } from '@/pages/study/shared/course.api'
import { getCourseInfo } from '@/pages/study/shared/courseInfo'
import { startProgress } from '@/pages/study/shared/progress.api'
import { makeStudyBook } from '@/pages/study/shared/site/studyBook'
import { answer, editionGlobals, makeMemory, makeToken, stateOf } from '~/local/site/backend'
import { keptKeys } from '../learned/keptTime'
import { tellKept } from '../learned/tellKept'
import CourseVideoSection from './CourseVideoSection.vue'
import type { CourseVideoCalls, FaceHost } from './section.types'

/**
 * vitest moves `vi.mock` above the imports, so the mock it uses has to be hoisted along with it.
 */
const told = vi.hoisted(() => vi.fn(async () => undefined))
vi.mock('@/common/feedback/feedback', async (original) => ({ ...(await original<object>()), alertBox: told }))

/** What the phone offers, and one answer of the service. */
const phone = { uploadOfflineInfo: vi.fn(), reportError: vi.fn(), checkProgressApi: vi.fn() }
// The phone's actions come last and so replace those of the same name. Each loader answers with an
// object that holds the action under its own name.
serveActions({
  ...actions,
  ...Object.fromEntries(Object.entries(phone).map(([name, action]) => [name, async () => ({ [name]: action })])),
})

/** The network between app and site: what becomes of the next progress commits. */
let line: ('ok' | 'lost' | Promise<void>)[] = []
let memory: ReturnType<typeof makeMemory>
beforeEach(async () => {
  line = []
  // Progress that one test left in storage would otherwise be told in the next.
  localStorage.clear()
  memory = makeMemory(() => undefined)
  Object.assign(window, editionGlobals(memory.company, 'http://site.test'))
  useStudyStore().$reset()
  usePlayersStore().$reset()
  Object.assign(root, { isConnectNetwork: true, global: { ...root.global, currentUser: memory.company.members[0] } })
  useLoginStore().isLogin = true
  useLoginStore().authorization = `Bearer__${makeToken(memory.company.members[0]).access_token}`
  setTransport(async ({ url, method, headers, body }) => {
    // Progress commits alone take from the line, and with an empty line they go through.
    const fate = url.includes('video-progress') ? (line.shift() ?? 'ok') : 'ok'
    const { status, content } = await answer(memory, {
      method,
      url: new URL(url, 'http://site.test'),
      headers: Object.fromEntries(Object.entries(headers).map(([name, value]) => [name.toLowerCase(), value])),
      bytes: Buffer.from(String(body ?? '')),
    })
    // The site has already handled the request here, so a lost commit may well have counted; just
    // the app doesn't know. A promise in the line likewise holds back the answer, not the commit.
    if (fate === 'lost') throw new Error('lost')
    await fate
    return { status, body: String(content) }
  })
  told.mockClear()
  // The reset also drops answers that a test has set, such as the result of the face check.
  for (const action of Object.values(phone)) action.mockReset().mockResolvedValue(undefined)
  usePersistenceStore().courseRule = book().rule
  const { id, courseChapters } = await getCourseInfo({ courseId: memory.company.courses.safety.id })
  await registerStudy({ courseId: id })
  useStudyStore().SET_COURSE_REGISTERINFO(true)
  open(courseChapters[0].courseChapterSections[0].id)
})
afterEach(() => vi.useRealTimers())

const book = () => stateOf(memory, 'study', makeStudyBook)
const me = () => memory.company.members[0].id

/** What the course page and its study bar do when a section comes on screen. */
function open(id: string): void {
  const study = useStudyStore()
  study.SET_ACTIVE_SECTION_DATA(
    study.courseChapters
      .flatMap(({ courseChapterSections }) => courseChapterSections)
      .find((section) => section.id === id)!,
  )
  // One entry for each second of the 200 that the player reports, all of them not yet learned.
  usePlayersStore().SET_CANVAS_ARRAY(new Array<number>(200).fill(0))
}

/** A member before the section, whose player shows nothing but keeps time like the real one. */
async function watch(props: Record<string, unknown> = {}, slots: Record<string, (host: never) => unknown> = {}) {
  // `tell` is declared further down, which works because the clock calls back only after `watch`
  // has set it.
  const clock = makeStudyClock(() => tell('commit'))
  // Milliseconds of a time of its own: `play` moves it by hand, so minutes of video take no
  // waiting.
  let now = 1_000_000
  let at = 0
  const player = { currentTime: () => at, paused: () => false }
  const calls = {
    progressAPI: () => ({ studyTime: clock.seconds(), currentTime: Math.floor(at), duration: 200 }),
    resetLearnTime: clock.reset,
    replayPlay: vi.fn(),
    continuePlay: vi.fn(),
    setVideoPlayerPause: vi.fn(),
    updateCompletedProgress: vi.fn(),
    showTipInPip: vi.fn(),
    closeModal: vi.fn(),
    getVideoCurrentTime: () => at,
  }
  // The section reaches `calls` through what the component exposes, as it would with the real
  // player.
  const Player = defineComponent({ name: 'CVideoPlayer', setup: (_, { expose }) => (expose(calls), () => h('div')) })
  const section = mount(CourseVideoSection, {
    props: { options: { url: 'a.mp4' }, ...props },
    slots,
    global: { stubs: { CVideoPlayer: Player } },
  })
  const tell = (event: string, ...args: unknown[]) => section.findComponent(Player).vm.$emit(event, ...args)
  // The player's first event has to wait until the section has rendered it, which takes requests
  // and lazily loaded modules.
  await flushPromises()
  await settled()
  tell('playerLoadeddata')
  return {
    section,
    calls,
    tell,
    page: section.vm as unknown as CourseVideoCalls,
    sectionId: useStudyStore().currentSection,
    async play(seconds: number, from = at) {
      at = from
      tell('playerPlay')
      // One update more than there are quarter seconds: for 20 seconds 81 updates enclose 80 steps
      // of 250 ms. The surplus step is taken back after the loop, so `at` ends on 20 and the next
      // `play` goes on from there.
      for (let step = 0; step <= seconds * 4; step++) {
        tell('playerTimeupdate', player)
        clock.tick(now)
        now += 250
        at += 0.25
      }
      at -= 0.25
      await flushPromises()
    },
    async pause(isAtEnd = false) {
      tell('pause', isAtEnd)
      clock.pause()
      // Five seconds pass in each pause, and the totals in the tests leave them out.
      now += 5000
      await settled()
    },
    async leave() {
      section.unmount()
      await settled()
    },
  }
}
/** The phone tells once more what it keeps, long after the page was left. */
async function later(): Promise<void> {
  const { now } = Date
  // `now` holds the function from before, or the replacement would call itself. It is put back as
  // soon as the kept time has been told.
  Date.now = () => now() + 20_000
  await tellKept()
  Date.now = now
}
/** Requests pass through lazily loaded modules. */
const settled = () => new Promise((resolve) => setTimeout(resolve, 30))

test('the site has counted 75 seconds that were played, whatever happened to the commits', async () => {
  const { sectionId, play, pause, leave } = await watch()
  // The site counts these 20 seconds although the answer is lost. If they were told again as new
  // time, the sum at the end would be 95 and not 75.
  line = ['lost']
  await play(20)
  await pause()
  await play(15)
  book().refusals.push(41000)
  // From 100 to 125, and 15 more seconds lead to 140: 35 and 40 make the 75.
  await play(25, 100)
  await settled()
  expect(line).toEqual([])
  expect(book().refusals).toEqual([])
  await play(15)
  await leave()
  // Where it opens from the catalogue.
  expect(useStudyStore().activeSectionData.lessonLocation).toBe(140)
  expect(Math.abs(book().seconds(me(), sectionId) - 75)).toBeLessThanOrEqual(1)
  expect(book().studyOf(me(), sectionId).stretches).toEqual([
    [0, 35],
    [100, 40],
  ])
})

test('the last seconds of a video that has ended are told though their commit failed: the next section may wait for them', async () => {
  const { sectionId, play, pause } = await watch()
  await play(20)
  book().refusals.push(49999)
  await pause(true)
  expect(book().seconds(me(), sectionId)).toBe(0)
  // The section is still mounted but gets no further event, so the 20 seconds come from what was
  // kept.
  await later()
  expect(book().seconds(me(), sectionId)).toBe(20)
})

test('a section that no log could be opened for gets one as soon as the network is back, without a tap', async () => {
  const { sectionId, play, pause } = await watch()
  // Mounting has opened a log already. Without it and without a network the 12 seconds have
  // nowhere to go.
  delete useStudyStore().logIds[sectionId]
  root.isConnectNetwork = false
  await play(12)
  await pause()
  root.isConnectNetwork = true
  // Polled, because the returning network is the sole signal; the player does nothing more.
  await expect.poll(() => book().seconds(me(), sectionId)).toBe(12)
})

test('a video opened without a network and left before it is back is told in a log of its own', async () => {
  const { sectionId, play, pause, leave } = await watch()
  delete useStudyStore().logIds[sectionId]
  await play(12)
  root.isConnectNetwork = false
  await pause()
  await leave()
  root.isConnectNetwork = true
  expect(book().seconds(me(), sectionId)).toBe(0)
  await later()
  // Besides the 12 seconds in one stretch, the last entry shows that nothing stays kept for this
  // member once it is told.
  expect([book().seconds(me(), sectionId), book().studyOf(me(), sectionId).stretches, keptKeys(me())]).toEqual([
    12,
    [[0, 12]],
    [],
  ])
})

test.each([
  // code, its notice, seconds of 10 refused and 6 later ones that count, plays from the start, told to the page
  [40907, 'mrl.tips.commit40907', 16, true, []],
  [40911, 'mrl.tips.commit40911', 16, true, []],
  [40909, 'mrl.tips.commit40909', 6, false, []],
  [40910, 'mrl.tips.commit40910', 6, false, []],
  [40913, 'mrl.tips.commit40913', 6, false, []],
  [40920, undefined, 16, false, ['antiBrushingCourse']],
  [49999, undefined, 16, false, []],
])('a commit that is refused with %i', async (code, notice, seconds, replays, raised) => {
  const events: string[] = []
  const ends = [
    bus.on('antiBrushingCourse', () => events.push('antiBrushingCourse')),
    bus.on('reInitCanvasArray', () => events.push('bar goes back')),
  ]
  const { sectionId, calls, play, pause, leave } = await watch()
  // Where 16 is expected, the 10 refused seconds are told again with the 6 that follow; where it
  // is 6, they are given up.
  book().refusals.push(code)
  await play(10)
  await pause()
  expect(told.mock.calls).toEqual(notice ? [[expect.objectContaining({ message: t(notice) })]] : [])
  expect(calls.replayPlay).toHaveBeenCalledTimes(replays ? 1 : 0)
  // The codes with a notice also send the bar back. 40920 raises its own event instead, and 49999
  // passes without a sign to the member.
  expect(events).toEqual(notice ? ['bar goes back'] : raised)
  await play(6)
  await leave()
  expect(Math.abs(book().seconds(me(), sectionId) - seconds)).toBeLessThanOrEqual(1)
  // The bus is shared by all tests here, so the listeners have to go.
  for (const end of ends) end()
})

test('nothing is lost or counted twice when a new log is opened while a commit is on its way', async () => {
  const { sectionId, page, play, pause, leave } = await watch()
  let arrive = () => undefined as void
  line = [
    new Promise((resolve) => {
      // Keeps the resolver, so the test itself decides when the answer to the first commit
      // arrives.
      arrive = resolve
    }),
  ]
  await play(10)
  await pause()
  // A new log opens while the old commit is still unanswered: 10 seconds belong to the old one and
  // the 5 that follow to the new.
  page.resetLearnTime()
  await startProgress(sectionId)
  const log = useStudyStore().logIds[sectionId]
  await play(5)
  arrive()
  await settled()
  // The late answer speaks for the old log and must not put its id back in place of the newer one.
  expect(useStudyStore().logIds[sectionId]).toBe(log)
  await leave()
  expect(Math.abs(book().seconds(me(), sectionId) - 15)).toBeLessThanOrEqual(1)
})

test('an answer that comes after the next section was opened stays with its own', async () => {
  const study = useStudyStore()
  const [first, , , next] = study.courseChapters.flatMap(({ courseChapterSections }) => courseChapterSections)
  const drawn = vi.fn()
  const end = bus.on('drawStudyBar', drawn)
  const { play, leave, section } = await watch()
  await play(12)
  let arrive = () => undefined as void
  line = [
    new Promise((resolve) => {
      arrive = resolve
    }),
  ]
  // The mounted section still belongs to `first` while the store already points to `next`. Leaving
  // sends the last commit of `first`, and its answer is held until after that.
  open(next.id)
  usePlayersStore().SET_PREV_COMPLETEDLOCATION('[]')
  // Bars drawn up to here were rightly drawn for the first section, so counting starts anew.
  drawn.mockClear()
  await leave()
  arrive()
  await settled()
  expect(section.emitted('playerEnded')).toBeUndefined()
  expect(first.completedLocation).toBe('[[0,12]]')
  expect([usePlayersStore().prevCompletedLocation, next.completedLocation, drawn.mock.calls.length]).toEqual([
    '[]',
    '[]',
    0,
  ])
  end()
})

test('what was learned before the network went is told once it is back', async () => {
  const { sectionId, play, pause, leave } = await watch()
  await play(10)
  // The section has its log here, unlike in the test that deletes it, so the network is all that
  // is missing.
  root.isConnectNetwork = false
  await pause()
  await leave()
  root.isConnectNetwork = true
  expect(book().seconds(me(), sectionId)).toBe(0)
  await later()
  expect(book().seconds(me(), sectionId)).toBe(10)
})

test.each([
  ['approvers', { preview: true }, {}],
  ['guests', { isOpenPreview: true }, {}],
  ['a trial', {}, { isCanPreview: true }],
])('no progress is told for %s', async (_, props, trial) => {
  useStudyStore().storeTrialWatchInfo(trial)
  const { section, sectionId, tell, play, pause, leave } = await watch(props)
  await play(10)
  await pause(true)
  tell('playerEnded')
  // The trial hears once, without arguments, that its preview is over; approvers and guests hear
  // nothing.
  expect(section.emitted('onPreviewEnd')).toEqual('isCanPreview' in trial ? [[]] : undefined)
  await leave()
  expect(book().seconds(me(), sectionId)).toBe(0)
})

test('the end is told once the last commit is answered, and a video played on after a pause near its end gets a new log', async () => {
  const { section, sectionId, tell, play, pause } = await watch()
  const study = useStudyStore()
  const first = study.logIds[sectionId]
  // From 190 to 198 of 200 seconds, near enough to the end for the pause to close the log.
  await play(8, 190)
  await pause(true)
  await vi.waitFor(() => expect(study.logIds[sectionId]).not.toBe(first))
  const second = study.logIds[sectionId]
  await play(2)
  // Phones may end without a pause.
  tell('playerEnded')
  // Checked before anything is awaited, while the last commit can't have been answered yet.
  expect(section.emitted('playerEnded')).toBeUndefined()
  await settled()
  expect(section.emitted('playerEnded')).toHaveLength(1)
  // The end itself opens no third log. The 8 seconds of the first and the 2 of the second add up
  // to 10 and join into one stretch from 190.
  expect([study.logIds[sectionId], book().seconds(me(), sectionId)]).toEqual([second, 10])
  expect(book().studyOf(me(), sectionId).stretches).toEqual([[190, 10]])
  // Played once more without the page's help, it counts in a log of its own.
  await play(3, 0)
  await vi.waitFor(() => expect(study.logIds[sectionId]).not.toBe(second))
  await pause()
  expect(
    book()
      .logs.map(({ studyTime }) => studyTime)
      .filter(Boolean),
  ).toEqual([8, 2, 3])
})

test('a log whose last commit had no answer is over too: what follows counts in the next', async () => {
  const { sectionId, play, pause, leave } = await watch()
  const log = useStudyStore().logIds[sectionId]
  await play(8, 190)
  line = ['lost']
  await pause(true)
  await play(4, 50)
  await vi.waitFor(() => expect(useStudyStore().logIds[sectionId]).not.toBe(log))
  await leave()
  // The 8 seconds stay in the log whose answer was lost, and the 4 from second 50 on make the
  // total 12. Telling the 8 again in the new log would give 20.
  expect([book().logs.find(({ id }) => id === log)!.studyTime, book().seconds(me(), sectionId)]).toEqual([8, 12])
})

test('no commit leaves while the page shows a dialog of its own, and the next one tells it all', async () => {
  const { sectionId, page, play, pause } = await watch()
  // Held back, not thrown away: the 10 seconds of this pause come with the 5 of the next one.
  page.needCommit = false
  await play(10)
  await pause()
  expect(book().seconds(me(), sectionId)).toBe(0)
  page.needCommit = true
  await play(5)
  await pause()
  expect(Math.abs(book().seconds(me(), sectionId) - 15)).toBeLessThanOrEqual(1)
})

test('study without a network is left to the one that sends it, and counts in no log of this visit', async () => {
  const { sectionId, play, pause } = await watch()
  await play(10)
  await pause()
  // The mock passes nothing on to the site, so the 10 seconds below are those played in this
  // visit.
  expect(phone.uploadOfflineInfo).toHaveBeenCalledOnce()
  expect(book().seconds(me(), sectionId)).toBe(10)
})

test('faces are checked while it plays: meanwhile nothing counts, and nothing beyond the check is told', async () => {
  phone.checkProgressApi.mockResolvedValue({ result: true })
  const check = { onTimeUpdate: vi.fn(), closeFace: vi.fn() }
  let host!: FaceHost
  const { section, sectionId, page, play, pause } = await watch(
    { courseFaceOpen: 1, faceCheckGatherHours: [{ gatherHour: 8 }] },
    { face: (given: FaceHost) => ((host = given), []) },
  )
  host.join(check)
  await play(12)
  expect(check.onTimeUpdate).toHaveBeenLastCalledWith(12)
  host.changeFaceVerifing(true)
  await pause()
  expect(book().seconds(me(), sectionId)).toBe(0)
  host.commitProgress(false, false, true)
  await settled()
  // Twelve seconds were played with a `gatherHour` of 8, and the site gets the place 7 and the
  // stretch [0, 7]: what came from second 8 on isn't told.
  expect(book().studyOf(me(), sectionId)).toMatchObject({ lessonLocation: 7, stretches: [[0, 7]] })
  page.closeFaceModal()
  expect(check.closeFace).toHaveBeenCalledOnce()
  section.unmount()
})

test('a section that may not be studied here has no player', async () => {
  phone.checkProgressApi.mockResolvedValue({ result: false })
  // Replaced so that the reload can be counted without being carried out.
  const reload = vi.spyOn(location, 'reload').mockReturnValue()
  const section = mount(CourseVideoSection, {
    props: { options: { url: 'a.mp4' }, courseFaceOpen: 1 },
    global: { stubs: { CVideoPlayer: true } },
  })
  // The answer to the check comes later. Without this wait a missing player would prove nothing,
  // as it might just not have been rendered yet.
  await settled()
  expect(section.findComponent({ name: 'CVideoPlayer' }).exists()).toBe(false)
  expect(reload).toHaveBeenCalledOnce()
})
