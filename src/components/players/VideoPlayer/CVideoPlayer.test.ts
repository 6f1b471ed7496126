/*
 * Runs the video player of the web page on a faked media element and fake timers. `place` mounts
 * it and lets a test set the second, after which `at` fires the event that tells the player.
 * Covered are the second it begins at, learned time, the change of quality, the controls in full
 * screen, pauses asked for by the page, and what is put back on leaving. The stores are shared
 * with the component, so tests both prepare and read them there.
 */
import { flushPromises, mount } from '@vue/test-utils'
import { beforeEach, expect, test, vi } from 'vitest'
import { dispatch } from '@/common/dispatch'
import { toast } from '@/common/feedback/feedback'
import { root } from '@/common/root'
import { usePersistenceStore } from '@/common/stores/persistence/persistence.store'
import { usePlayersStore } from '@/common/stores/study/players.store'
import { useStudyStore } from '@/common/stores/study/study.store'
import type { PlayerOptions } from '@/contracts/players'
import CVideoPlayer from './CVideoPlayer.vue'

vi.mock('@/common/dispatch', () => ({ dispatch: vi.fn(async () => undefined) }))
vi.mock('@/common/navigation/navigation', () => ({ currentPage: () => ({ name: 'course-detail-index' }) }))
// The question resolves at once, as if the member had answered it.
vi.mock('@/common/feedback/feedback', () => ({
  toast: vi.fn(),
  showFailure: vi.fn(),
  alertBox: vi.fn(async () => undefined),
}))

beforeEach(() => {
  // Learned time depends on the clock, which the tests move by hand.
  vi.useFakeTimers()
  vi.clearAllMocks()
  localStorage.clear()
  Object.assign(root.global, { currentUser: { id: '7' } })
  root.isConnectNetwork = true
  usePersistenceStore().$reset()
  // Two speeds are on, which is why an open list of speeds has two rows.
  useStudyStore().SET_PLAYER_CONFIG({ speed: { '1.0': 1, 1.5: 1 }, definition: { sd: 1, hd: 1 } })
})

/** A player whose video is at hand: nothing plays here. */
async function place(more: Partial<PlayerOptions> = {}, props: Record<string, unknown> = {}, duration = 120) {
  const playerOptions = {
    sources: [{ src: 'http://learn/a.mp4' }],
    autoplay: false,
    courseId: 'c',
    attachmentId: 'a',
    ...more,
  }
  const player = mount(CVideoPlayer, { props: { playerOptions, ...props }, attachTo: document.body })
  await flushPromises()
  const video = player.get<HTMLVideoElement>('video')
  const state = { paused: true, currentTime: 0 }
  const fire = (event: string) => video.trigger(event)
  // Own properties hide those of the media prototype; `play` and `pause` change the state and fire
  // their events. No `loadedmetadata` is fired here, so each test decides when the starting second
  // is applied.
  const element = Object.defineProperties(video.element, {
    duration: { value: duration },
    readyState: { value: 4 },
    load: { value: vi.fn() },
    paused: { get: () => state.paused },
    currentTime: { get: () => state.currentTime, set: (second: number) => (state.currentTime = second) },
    play: { value: vi.fn(async () => ((state.paused = false), void fire('play'))) },
    pause: { value: vi.fn(() => state.paused || ((state.paused = true), void fire('pause'))) },
  })
  const at = async (second: number, event = 'timeupdate') => {
    // The second is set before the event, since handlers read it from the element.
    state.currentTime = second
    await fire(event)
  }
  return { player, element, at, fire }
}

// The video lasts 120 seconds. A start of 130 lies behind that, and 119 of 120 counts as seen, so
// both begin at 0. A remembered 75.6 wins over the start of 30 and is cut to 75; a remembered 120
// gives 0 and does not fall back to 30.
test.each<[string, Partial<PlayerOptions>, Record<string, number>, number]>([
  ['where it is told', { start: '30' }, {}, 30],
  ['afresh when that lies behind its end', { start: 130 }, {}, 0],
  ['afresh when it was seen to its last second', { start: 119, totalTime: 120 }, {}, 0],
  ['where it was left, before all else', { start: 30 }, { a: 75.6 }, 75],
  ['afresh when it was left at its end', { start: 30 }, { a: 120 }, 0],
])('it begins %s', async (_, options, left, begins) => {
  // Stored before mounting, under user '7' and course 'c', then by attachment.
  usePersistenceStore().SET_LOCAL_CURRENTTIME({ '7c': left })
  const { element, fire } = await place(options)
  await fire('loadedmetadata')
  expect(element.currentTime).toBe(begins)
})

test('one stop is told once, and its learned time stays until a commit has carried it', async () => {
  const { player, at } = await place()
  await at(100, 'play')
  // 37 updates, half a second apart in both clock and video, carry it from 100 to 118: 18 learned
  // seconds.
  for (let second = 100; second <= 118; second += 0.5) {
    vi.advanceTimersByTime(500)
    await at(second)
  }
  // Two pauses at the same second, 400 milliseconds apart, are one stop. The third, at 118 of 120,
  // is told as well, with true because it lies within the last seconds.
  await at(100, 'pause')
  vi.advanceTimersByTime(400)
  await at(100, 'pause')
  // The end may follow at once.
  await at(118, 'pause')
  expect(player.emitted('pause')).toEqual([[false], [true]])
  expect(player.vm.progressAPI()).toEqual({ studyTime: 18, currentTime: 118, duration: 120 })
  // The 18 seconds that the commit carried are taken off, which leaves nothing.
  player.vm.resetLearnTime(18)
  expect(player.vm.progressAPI()).toMatchObject({ studyTime: 0 })
})

test('another quality counts once it has loaded, and the video goes on where it was, also outside courses', async () => {
  const sourcesList = [
    { id: 's', def: 0, name: 'SD', path: 'http://learn/a.mp4' },
    { id: 'h', def: 2, name: 'HD', path: 'http://learn/hd.mp4' },
  ]
  // With `needM3U8Token` a change of quality first asks for a token, so the test can make it fail.
  // Without a course there is no stored place to help.
  const { player, element, at, fire } = await place({ sourcesList, needM3U8Token: 1, courseId: undefined })
  await fire('loadedmetadata')
  await at(42.5, 'play')
  await at(42.5)
  const choose = async (name: string) => {
    await player.get('.definition-btn').trigger('click')
    await player
      .findAll('[role=option]')
      .find((row) => row.text() === name)!
      .trigger('click')
    await flushPromises()
  }
  await player.get('.fullscreen-btn').trigger('click')
  // A refused token leaves everything as it was: the address, the label on the button and the
  // saved choice.
  vi.mocked(dispatch).mockImplementation(
    async (name) => (name === 'createM3u8TokenForMedia' ? Promise.reject({ status: 0 }) : undefined) as never,
  )
  await choose('HD')
  expect([element.src, player.get('.definition-btn').text(), localStorage.getItem('savedDefinition')]).toEqual([
    'http://learn/a.mp4',
    'SD',
    null,
  ])

  vi.mocked(dispatch).mockResolvedValue('token' as never)
  await choose('HD')
  // The address has changed, but the button says SD until the new source has loaded its metadata.
  expect([element.src, player.get('.definition-btn').text()]).toEqual(['http://learn/hd.mp4', 'SD'])
  expect(player.emitted('pause')).toEqual([[true]])
  // A new source first reports second 0. That must not replace the 42.5 at which the old one
  // stopped.
  await at(0)
  await at(0, 'loadedmetadata')
  // It goes on at the whole second 42, and only now is the choice shown and saved.
  expect([element.currentTime, player.get('.definition-btn').text(), localStorage.getItem('savedDefinition')]).toEqual([
    42,
    'HD',
    'hd',
  ])
})

// With `showSetBtn` the switch decides; without it the speed is offered even when the switch is
// missing. Supervision overrules a switch that is on.
test.each([
  ['is offered where the course allows it', { showSetBtn: true }, { playbackRatesSwitch: true }, true],
  ['is not where it doesn’t', { showSetBtn: true }, {}, false],
  ['is offered outside courses', {}, {}, true],
  ['never under supervision', {}, { isSupervise: true, playbackRatesSwitch: true }, false],
])('another speed %s', async (_, options, props, isOffered) => {
  const { player } = await place(options, props)
  await player.get('.fullscreen-btn').trigger('click')
  expect(player.find('.speed-btn').exists()).toBe(isOffered)
})

test('a list that was open when the full screen was left is closed in the next one', async () => {
  const { player } = await place({}, { playbackRatesSwitch: true })
  const turn = () => player.get('.fullscreen-btn').trigger('click')
  await turn()
  await player.get('.speed-btn').trigger('click')
  expect(player.findAll('[role=option]')).toHaveLength(2)
  // Two turns: the first leaves the full screen, the second enters it again.
  await turn()
  await turn()
  expect(player.findAll('[role=option]')).toHaveLength(0)
})

test('a course without jumps says so on the controls', async () => {
  const { player } = await place({ skipStatus: 1, finishStatus: 1 })
  // The video is neither moved nor stopped by the test; the drag over the controls alone brings
  // the one message.
  await player.get('.prism-controlbar').trigger('touchmove')
  expect(toast).toHaveBeenCalledTimes(1)
})

test('whoever doesn’t watch is asked, and the video goes on with the answer', async () => {
  const { player, element, at } = await place()
  await player.vm.continuePlay()
  await at(10)
  // The pause comes at once, while the answer arrives with the flushed promises. That is why the
  // element is looked at twice.
  player.vm.timeout()
  expect(element.paused).toBe(true)
  await flushPromises()
  expect([element.paused, player.emitted('timeoutCallback')]).toEqual([false, [[]]])
})

test('a page may ask for a pause, and without a network the place is kept', async () => {
  const { player, element, at } = await place()
  await player.vm.continuePlay()
  await at(12.5)
  // The store's flag is a request that the player takes back once it has paused, so the same
  // request can be made again.
  usePlayersStore().ATTACHMENT_PAUSE_PLAY(true)
  await flushPromises()
  expect([element.paused, usePlayersStore().attachmentsPausePLay]).toEqual([true, false])
  // The network has to be gone before unmounting, when the place is written. It is kept with its
  // fraction, 12.5.
  root.isConnectNetwork = false
  player.unmount()
  expect(usePersistenceStore().saveLocalCurrentTime).toEqual({ '7c': { a: 12.5 } })
})

test('what still loads when the member goes on does not play behind the next page', async () => {
  const { player, element } = await place()
  // As on a kept page.
  player.vm.$.isDeactivated = true
  // The element starts and fires `play`, and the player stops it again because its page is not in
  // front.
  await element.play()
  expect(element.paused).toBe(true)
})

test('the flag that a video from outside had forced comes back', async () => {
  const players = usePlayersStore()
  players.ALI_VIDEO_FLAG(true)
  // The cache holds the value from before. Unmounting puts that false back in place of the forced
  // true and empties the cache.
  players.SET_CACHE_COURSE_VIDEOTYPE({ sectionType: 16, alivideoflag: false })
  const { player } = await place()
  player.unmount()
  expect([players.alivideoflag, players.cacheCourseVideoType]).toEqual([false, {}])
})
