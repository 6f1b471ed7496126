/*
 * Tests how a course is listened to, from choosing a section to the seconds that the site books
 * for it. `listen` mounts the real `Broast` and `useListening` around a mocked player, whose time
 * moves only when a test calls `play`. Requests are answered in the same process by the local
 * site, so the tests compare its study book with what was played. Since those answers need several
 * turns, `settled` has to be awaited before the book or the chosen section is looked at. The last
 * test covers the choice of the first section alone.
 */
import { flushPromises, mount } from '@vue/test-utils'
import { beforeEach, expect, test, vi } from 'vitest'
import { defineComponent, h, ref, watch, type PropType } from 'vue'
import { serveActions } from '@/common/dispatch'
import { setTransport } from '@/common/request/http'
import { root } from '@/common/root'
import { useLoginStore } from '@/common/stores/login/login.store'
import { usePersistenceStore } from '@/common/stores/persistence/persistence.store'
import { useStudyStore } from '@/common/stores/study/study.store'
import type { AudioPlayerOptions } from '@/components/players/CourseAudio/courseAudio.types'
import { makeStudyClock } from '@/components/players/VideoPlayer/studyClock'
import Broast from '@/components/study/broadcast/Broast.vue'
import type { ListeningCourse } from '@/components/study/broadcast/listeningCourse'
import actions from '@/pages/study/shared/actions'
import { registerStudy } from '@/pages/study/shared/course.api'
import { getCourseInfo } from '@/pages/study/shared/courseInfo'
import { makeStudyBook } from '@/pages/study/shared/site/studyBook'
import { answer, editionGlobals, makeMemory, makeToken, stateOf } from '~/local/site/backend'
import { heldBackBy } from '../course/detail/sections/order'
import { firstToHear } from './playlist'
import { useListening } from './useListening'

/**
 * `vi.mock` is lifted above the other statements, and its factory reads `toast`, so the mock has
 * to be created just as early.
 */
const toast = vi.hoisted(() => vi.fn())
const idle = vi.fn()
vi.mock('@/common/feedback/feedback', async (original) => ({
  ...(await original<object>()),
  toast,
  // Resolves at once, so a message that waits to be closed can't hold up a test.
  alertBox: async () => undefined,
}))
const phone = { uploadOfflineInfo: vi.fn(), reportError: vi.fn() }
// The later entries win: the study actions stay real, while the phone's two are replaced by mocks,
// each wrapped in the loader form that actions are served in.
serveActions({
  ...actions,
  ...Object.fromEntries(Object.entries(phone).map(([name, action]) => [name, async () => ({ [name]: action })])),
})

let memory: ReturnType<typeof makeMemory>
/**
 * The last part of each requested address, in order of sending.
 */
const asked: string[] = []
beforeEach(() => {
  localStorage.clear()
  toast.mockClear()
  idle.mockClear()
  asked.length = 0
  // Comes before the lines below, which take the window's globals, the current member, the token
  // and the course rule from this fresh site.
  memory = makeMemory(() => undefined)
  Object.assign(window, editionGlobals(memory.company, 'http://site.test'))
  useStudyStore().$reset()
  Object.assign(root, { isConnectNetwork: true, global: { ...root.global, currentUser: memory.company.members[0] } })
  useLoginStore().isLogin = true
  useLoginStore().authorization = `Bearer__${makeToken(memory.company.members[0]).access_token}`
  // Turns a request into what the site's `answer` takes, with header names in lower case and the
  // body as bytes, and nothing goes over a network.
  setTransport(async ({ url, method, headers, body }) => {
    asked.push(url.replace(/.*\//, ''))
    const { status, content } = await answer(memory, {
      method,
      url: new URL(url, 'http://site.test'),
      headers: Object.fromEntries(Object.entries(headers).map(([name, value]) => [name.toLowerCase(), value])),
      bytes: Buffer.from(String(body ?? '')),
    })
    return { status, body: String(content) }
  })
  usePersistenceStore().courseRule = book().rule
})
/**
 * Looked up at each call, because `memory` is replaced before every test and a kept book would
 * belong to the last one.
 */
const book = () => stateOf(memory, 'study', makeStudyBook)
const secondsOf = (id: string) => book().seconds(memory.company.members[0].id, id)

/** A member who listens to a course, with a player that keeps time and goes on with whatever it is given. */
async function listen(
  name: 'talk' | 'lean',
  findSound: ListeningCourse['findSound'] = async ({ id }) => ({ mp3Url: id }),
) {
  const { id: courseId, courseChapters } = await getCourseInfo({ courseId: memory.company.courses[name].id })
  await registerStudy({ courseId })
  const study = useStudyStore()
  study.SET_COURSE_REGISTERINFO(true)
  const clock = makeStudyClock(() => undefined)
  // Two times run side by side: `now` is the clock in milliseconds by which study time is counted,
  // `at` the place in the sound in seconds, which a seek can move without any study time passing.
  let now = 1_000_000
  let at = 0
  const made = { currentTime: () => at, duration: () => 200, paused: () => false }
  const Player = defineComponent({
    name: 'CAudioNew',
    props: { playerOptions: { type: Object as PropType<AudioPlayerOptions>, required: true } },
    setup(props, { expose, emit }) {
      expose({
        progressAPI: () => ({ studyTime: clock.seconds(), currentTime: at, duration: 200 }),
        resetLearnTime: clock.reset,
        getVideoCurrentTime: () => at,
        toSeek: (second: number) => void (at = second),
        setAudioPlayerPause: vi.fn(),
        setVideoPlayerPause: vi.fn(),
        continuePlay: vi.fn(),
        replayPlay: vi.fn(),
        timeout: idle,
        timeoutCallback: vi.fn(),
      })
      // Loading starts the clock and the place from zero and then reports the new sound. An
      // unchanged `src` triggers nothing, so a section chosen again stays where it is unless
      // `useListening` moves it.
      watch(
        () => props.playerOptions.src,
        () => {
          clock.reset()
          at = 0
          emit('playerLoadeddata', made)
        },
        { flush: 'post' },
      )
      return () => h('div', props.playerOptions.src)
    },
  })
  const course = {
    courseId,
    findSound,
    heldBackBy: (section) =>
      heldBackBy(
        study.courseChapters.find(({ id }) => id === section.chapterId)!,
        section,
      ),
  } as ListeningCourse
  let listening!: ReturnType<typeof useListening>
  const page = mount(
    {
      // `useListening` is called inside a component's setup so that its work on leaving is tied to
      // `page.unmount()`. The player is passed as a getter because it doesn't exist yet at that
      // moment.
      setup() {
        const player = ref<InstanceType<typeof Broast> | null>(null)
        listening = useListening(course, () => player.value)
        // The lean course leaves out sections of type 1, so there an index in the list isn't the
        // index in `sections`: entry 1 of the list is `sections[2]`.
        listening.list.value = study.courseChapters
          .flatMap(({ courseChapterSections }) => courseChapterSections)
          .filter(({ sectionType }) => name === 'talk' || sectionType !== 1)
        const { state, activeSectionData, go, onSettled } = listening
        return () =>
          h(Broast, {
            ref: player,
            activeSectionData: activeSectionData.value,
            chapterIndex: state.chapterIndex,
            // `hasEnded` is passed on, so that `go` can tell a section that ran out from a tap on
            // the next one.
            onToNext: (hasEnded?: true) => void go(state.chapterIndex + 1, hasEnded),
            onPlayerEnded: onSettled,
          })
      },
    },
    { global: { stubs: { CAudioNew: Player, CourseAudio: Player } } },
  )
  const tell = (event: string, ...args: unknown[]) => page.findComponent(Player).vm.$emit(event, ...args)
  return {
    ...listening,
    page,
    course,
    tell,
    sections: courseChapters.flatMap(({ courseChapterSections }) => courseChapterSections),
    heard: () => page.findComponent(Player).text(),
    // Advances both times in quarter seconds: `play(12, 188)` takes 48 steps and brings the place
    // from 188 to 200. Without `from` it goes on at the current place.
    async play(seconds: number, from = at) {
      at = from
      tell('playerPlay')
      clock.start(now)
      for (let step = 0; step < seconds * 4; step++) {
        now += 250
        at += 0.25
        tell('playerTimeupdate', made)
        clock.tick(now)
      }
      await flushPromises()
    },
    // Reports the pause before the end, then waits until the answers to whatever this sets off are
    // in.
    async end() {
      tell('pause', true)
      tell('playerEnded')
      await settled()
    },
  }
}
/** Answers of the site take some turns. */
const settled = async () => {
  // Each timer gives way to the promises already waiting, so chains of several requests can finish
  // within the twenty turns.
  for (let n = 0; n < 20; n++) await new Promise((done) => setTimeout(done))
}

test('each section is told under its own log, and a document as a document', async () => {
  const { begin, play, end, heard, sections, page } = await listen('talk')
  await begin(3)
  await settled()
  await play(12, 188)
  await end()
  // No section was chosen here: the end of the fourth one brought up the fifth.
  expect(heard()).toBe(sections[4].id)
  await play(7)
  page.unmount()
  // Leaving the page is what tells the last seven seconds.
  await settled()
  expect(sections.map(({ id }) => secondsOf(id))).toEqual([0, 0, 0, 12, 7])
  // The last section is a document, so its progress goes to the document's own address even though
  // it was heard.
  expect(asked.filter((path) => /-progress/.test(path)).at(-1)).toBe('doc-progress')
  // The place in the sound is booked apart from the place in the document, which listening leaves
  // untouched.
  expect(book().studyOf(memory.company.members[0].id, sections[4].id)).toMatchObject({
    lessonLocation: 0,
    broastLocation: 7,
  })
})

test('a section that is chosen once more goes on where it stood, and no second counts twice', async () => {
  const { begin, go, play, sections, page } = await listen('talk')
  await begin(0)
  await settled()
  await play(10)
  // Choosing the same section again has to keep both the ten seconds and the place, so that the
  // second stretch runs from 10 to 20. Counted twice, the sum would be above 20; begun anew, the
  // place would be 10.
  await go(0)
  await settled()
  await play(10)
  page.unmount()
  await settled()
  expect([
    secondsOf(sections[0].id),
    book().studyOf(memory.company.members[0].id, sections[0].id).lessonLocation,
  ]).toEqual([20, 20])
})

// Both rows finish at second 200 and differ only in the time listened: 170 seconds open the next
// section, 20 don't, although the sound has ended in both cases.
test.each([
  [170, 1],
  [20, 0],
])('after %i seconds of the first one an ordered course stands at section %i', async (seconds, at) => {
  const { begin, play, end, state, sections, heard } = await listen('lean')
  // This section isn't in the list but still belongs to the chapter's order, so it is marked as
  // finished and can't be what holds the next one back.
  book().studyOf(memory.company.members[0].id, sections[1].id).finishStatus = 2
  await begin(0)
  await settled()
  await play(seconds, 200 - seconds)
  await end()
  expect([state.chapterIndex, heard()]).toEqual([at, sections[at && 2].id])
  // Staying put has to be explained to the member once; moving on needs no message.
  expect(toast).toHaveBeenCalledTimes(at ? 0 : 1)
})

test('whoever leaves the phone lying after the last section isn’t asked whether they listen: it would begin anew', async () => {
  const { begin, play, end, page } = await listen('talk')
  const broast = page.findComponent(Broast).vm as unknown as { timeout: () => void }
  await begin(4)
  await settled()
  await play(2, 198)
  // While the section is being heard the question reaches the player. After the end the same call
  // must not, so the count stays at one.
  broast.timeout()
  expect(idle).toHaveBeenCalledTimes(1)
  await end()
  broast.timeout()
  expect(idle).toHaveBeenCalledTimes(1)
})

test('of two taps the last one counts, however late its sound is found', async () => {
  // Collects the releases of the held searches, so the test decides when the slow sound is found.
  const late: (() => void)[] = []
  const { begin, go, heard, sections } = await listen('talk', async ({ id }) => {
    if (id === sections[2].id) await new Promise<void>((done) => late.push(done))
    return { mp3Url: id }
  })
  await begin(0)
  expect(heard()).toBe(sections[0].id)
  // Not awaited, since it can't finish before its sound is released further down.
  void go(2)
  await settled()
  await go(3)
  // The earlier choice gets its sound only now, after section 3 is playing, and must not replace
  // it.
  late.forEach((find) => find())
  await settled()
  expect(heard()).toBe(sections[3].id)
})

test.each([
  ['b', 1],
  ['locked', 1],
  [undefined, 1],
])('asked for %s it begins at %i', (id, at) => {
  // One finished, one open and one held back: the open one is asked for directly, reached in place
  // of the held one, and found when nothing is asked for.
  const list = [{ id: 'a', finishStatus: 2 }, { id: 'b' }, { id: 'locked' }]
  expect(
    firstToHear({ heldBackBy: (section) => (section.id === 'locked' ? 'why' : undefined) }, list as never, id),
  ).toBe(at)
})
