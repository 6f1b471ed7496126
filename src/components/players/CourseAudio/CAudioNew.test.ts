/*
 * Runs the course's audio player against a faked media element and fake timers. `place` mounts the
 * component and hides the element's playback properties behind a small state object, so a test
 * decides which second the sound stands at and how much time went by before the player hears of
 * it. The tests then compare emitted events, the calls that hosts use, the stores and
 * `localStorage`. Storage and stores outlive a single test, so they are emptied before each one.
 */
import { flushPromises, mount } from '@vue/test-utils'
import { beforeEach, expect, test, vi } from 'vitest'
import { bus } from '@/common/bus'
import { alertBox } from '@/common/feedback/feedback'
import { root } from '@/common/root'
import { usePersistenceStore } from '@/common/stores/persistence/persistence.store'
import { useStudyStore } from '@/common/stores/study/study.store'
import type { AnyPlayer } from '../VideoPlayer/player.types'
import type { AudioPlayerOptions, CourseAudioCalls } from './courseAudio.types'
import CAudioNew from './CAudioNew.vue'

// `vi.mock` is lifted above the imports, so the component already gets this stub when it loads. It
// answers undefined to whatever is dispatched.
vi.mock('@/common/dispatch', () => ({ dispatch: vi.fn(async () => undefined) }))
vi.mock('@/common/navigation/navigation', () => ({ currentPage: () => ({ name: 'course-detail-index' }) }))
vi.mock('@/common/feedback/feedback', () => ({
  toast: vi.fn(),
  showFailure: vi.fn(),
  alertBox: vi.fn(async () => undefined),
}))

beforeEach(() => {
  vi.useFakeTimers()
  // This forgets the recorded calls but keeps the implementations given above, so `alertBox` still
  // resolves in each test.
  vi.clearAllMocks()
  localStorage.clear()
  sessionStorage.clear()
  // The id is the first half of '7c', the key of a remembered place with course 'c', and by itself
  // the `localStorage` key '7' of the notice about speeds.
  Object.assign(root.global, { currentUser: { id: '7' } })
  root.isConnectNetwork = true
  usePersistenceStore().$reset()
  useStudyStore().SET_PLAYER_CONFIG({ speed: { 0.5: 1, '1.0': 1, 1.5: 1, '2.0': 0, select: '1.0' } })
})

/** A player whose sound is at hand: nothing plays here. */
async function place(more: Partial<AudioPlayerOptions> = {}) {
  const playerOptions = {
    src: 'http://learn/a.mp3',
    autoplay: false,
    courseId: 'c',
    attachmentId: 'a',
    showSetBtn: true,
    ...more,
  }
  const player = mount(CAudioNew, { props: { playerOptions, playbackRatesSwitch: true }, attachTo: document.body })
  await flushPromises()
  const audio = player.get<HTMLAudioElement>('audio')
  // The getters below read this object, so changing it moves the sound without any media being
  // played.
  const state = { paused: true, currentTime: 0 }
  const fire = (event: string) => audio.trigger(event)
  // Own properties hide those of the media prototype. `play` and `pause` fire their events
  // themselves, and `pause` stays silent when the sound already stands still, as in a browser.
  const element = Object.defineProperties(audio.element, {
    duration: { value: 400 },
    readyState: { value: 4 },
    load: { value: vi.fn() },
    paused: { get: () => state.paused },
    currentTime: { get: () => state.currentTime, set: (second: number) => (state.currentTime = second) },
    play: { value: vi.fn(async () => ((state.paused = false), void fire('play'))) },
    pause: { value: vi.fn(() => state.paused || ((state.paused = true), void fire('pause'))) },
  })
  // Fired after the properties are replaced, so that whoever handles it finds the duration of 400.
  await fire('loadedmetadata')
  return {
    player,
    element,
    fire,
    playerOptions,
    calls: player.vm as unknown as CourseAudioCalls,
    /** After so many milliseconds it tells that it stands at this second. */
    async at(second: number, passed: number) {
      // The clock moves first: the update must find both the time that passed and the new second.
      vi.advanceTimersByTime(passed)
      state.currentTime = second
      await fire('timeupdate')
    },
    // The second is asked of each emitted player now, not when it was emitted. Second 65 can
    // therefore be found while the element stands at 70, if that event carried a player with its
    // own second.
    heard: () =>
      (player.emitted('playerTimeupdate') as [AnyPlayer][]).map(([made]) => Math.floor(Number(made.currentTime?.()))),
  }
}

// The steps start at second 10 and last 60 seconds. Reaching 70 makes 60 seconds heard and tells
// 11 to 69, so 65 is among them; reaching 30 makes 20 and tells 25. Reaching 310 would be 300
// seconds of sound in 60 of time, so it counts as a jump: 60 are learned and 305 is not told.
test.each([
  [
    'a locked phone that tells nothing for a minute has played all of it',
    true,
    70,
    60_000,
    { learned: 60, isTold: true },
  ],
  ['a stall on a locked phone counts as far as the sound came', true, 30, 60_000, { learned: 20, isTold: true }],
  ['a jump from the lock screen was not heard', true, 310, 60_000, { learned: 60, isTold: false }],
  ['in front of the member a minute without a sign is a stall', false, 70, 60_000, { learned: 0, isTold: false }],
])('%s', async (_, isLocked, second, passed, { learned, isTold }) => {
  const { player, calls, at, heard } = await place()
  calls.continuePlay()
  // The first update only gives the later one something to measure from.
  await at(10, 0)
  if (isLocked) document.dispatchEvent(new Event('pause'))
  await at(second, passed)
  // The return comes after the late update, which therefore has to count while the app is still in
  // the background.
  document.dispatchEvent(new Event('resume'))
  expect(player.emitted('pause')).toBeUndefined()
  expect(calls.progressAPI()?.studyTime).toBe(learned)
  expect(heard().includes(second - 5)).toBe(isTold)
  // 60 learned seconds bring one commit; 20 or 0 bring none.
  expect(player.emitted('commit') ?? []).toHaveLength(learned >= 60 ? 1 : 0)
})

test('another sound goes on in the same element, counts from 0, and hears nothing of the last one', async () => {
  const { player, element, calls, at, fire, playerOptions } = await place({ autoplay: true })
  calls.continuePlay()
  for (let second = 0; second <= 8; second += 0.5) await at(second, 500)
  expect(calls.progressAPI()?.studyTime).toBeGreaterThan(6)
  await player.setProps({
    playerOptions: { ...playerOptions, src: 'http://learn/b.mp3', attachmentId: 'b', start: 30 },
  })
  // Taken right after the change of sound, to show that the next update adds no event.
  const told = player.emitted('playerTimeupdate')!.length
  // The new address is given but its metadata has not come. An update at this moment belongs to
  // neither sound, so it is not told and there is no progress to read.
  await at(9, 250)
  expect([calls.progressAPI(), player.emitted('playerTimeupdate')!.length]).toEqual([undefined, told])
  await flushPromises()
  await fire('loadedmetadata')
  expect(player.get('audio').element).toBe(element)
  expect([element.src, element.currentTime, element.paused]).toEqual(['http://learn/b.mp3', 30, false])
  expect(calls.progressAPI()?.studyTime).toBe(0)
})

test('a speed is kept and told, and the first wish for one is answered with how the time counts', async () => {
  const changed = vi.fn()
  const end = bus.on('changeSpeed', changed)
  // A value that others keep under the same key has to survive the notice.
  localStorage.setItem('7', '{"own":1}')
  const { player, element, calls } = await place()
  const sheets = player.getComponent({ name: 'VideoSheets' })
  sheets.vm.$emit('update:open', 'rate')
  expect(alertBox).toHaveBeenCalledTimes(1)
  expect(JSON.parse(localStorage.getItem('7')!)).toEqual({ own: 1, VIDEO_SPEED_OFF: true })
  sheets.vm.$emit('update:open', 'rate')
  await flushPromises()
  expect([sheets.props('open'), vi.mocked(alertBox).mock.calls.length]).toEqual(['rate', 1])
  // The second call brings the label that is already current and is not forced, so the bus hears
  // of one change.
  calls.onSetSpeed('1.5X')
  calls.onSetSpeed('1.5X')
  expect([element.playbackRate, localStorage.getItem('audioRateContinue'), changed.mock.calls]).toEqual([
    1.5,
    '1.5X',
    [['1.5X']],
  ])
  end()
})

test('the remembered place stays, and follows the sound', async () => {
  const store = usePersistenceStore()
  // The stored 75 wins over `start: 20`, and unmounting writes 90 in its place under the same
  // keys.
  store.SET_LOCAL_CURRENTTIME({ '7c': { a: 75 } })
  const { player, element, at } = await place({ start: 20 })
  expect(element.currentTime).toBe(75)
  await at(90, 250)
  player.unmount()
  expect(store.saveLocalCurrentTime).toEqual({ '7c': { a: 90 } })
})

test('the study bar goes with the controls when the warning about mobile data takes their place', async () => {
  const { player } = await place()
  player.getComponent({ name: 'CWifiTips' }).vm.$emit('network-change', true)
  // `slice(-1)` looks at the last event alone, whatever was told while the player was being set
  // up.
  expect(player.emitted('handleShowStudyBar')?.slice(-1)).toEqual([[false]])
})
