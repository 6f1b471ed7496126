/*
 * Mounts the audio player over an element whose media methods are mocks, and plays the browser's
 * part by hand: `at` sets a place and fires the event that a real element would have sent. What
 * the player then does is read from the element, the emitted events and the persistence store.
 * Time is faked too, so the learn clock and the delays move only when a test advances them.
 */
import { mount } from '@vue/test-utils'
import { beforeEach, expect, test, vi } from 'vitest'
import { root } from '@/common/root'
import { usePersistenceStore } from '@/common/stores/persistence/persistence.store'
import { usePlayersStore } from '@/common/stores/study/players.store'
import CAudio from './CAudio.vue'

vi.mock('@/common/dispatch', () => ({ dispatch: vi.fn(async () => undefined) }))
beforeEach(() => {
  vi.useFakeTimers()
  // The user's id is the first half of the key for remembered places: with course "c" it gives the
  // "7c" found below.
  Object.assign(root.global, { currentUser: { id: '7' } })
  // Leaving the page while this is false writes a place to the store, so the tests begin
  // connected.
  root.isConnectNetwork = true
  usePersistenceStore().$reset()
})

/** A player whose element is at hand: there is no sound here. */
function place(playerOptions: Record<string, unknown> = {}, duration = 100) {
  const player = mount(CAudio, {
    props: { playerOptions: { src: 'http://learn/a.mp3', autoplay: false, ...playerOptions } },
    attachTo: document.body,
  })
  const audio = player.get<HTMLAudioElement>('audio')
  // Own properties hide those of the prototype. `currentTime` must be writable, as the player
  // assigns to it. The mocked `play` and `pause` fire no events, so the player's state changes
  // only when a test triggers them.
  const element = Object.defineProperties(audio.element, {
    duration: { value: duration },
    currentTime: { value: 0, writable: true },
    play: { value: vi.fn(async () => undefined) },
    pause: { value: vi.fn() },
    load: { value: vi.fn() },
  })
  const at = async (seconds: number, event = 'timeupdate') => {
    element.currentTime = seconds
    await audio.trigger(event)
  }
  return { player, audio, element, at, shown: () => player.findAll('.time').map((time) => time.text()) }
}

// The length of 100.6 is floored to 100, and its end begins at 99: 99 and 99.9 both start at 0,
// while 33.5 is kept with its fraction.
test.each([
  ['where it is told', { start: 20 }, {}, 20],
  ['afresh when that is its last second', { start: 99 }, {}, 0],
  ['where it was left, before all else', { start: 20, courseId: 'c', attachmentId: 'a' }, { a: 33.5, b: 1 }, 33.5],
  ['afresh when it was left at its end', { start: 20, courseId: 'c', attachmentId: 'a' }, { a: 99.9 }, 0],
  ['where it was left, by the resource', { courseId: 'c', resourceId: 'r' }, { r: 12 }, 12],
  ['a place of 0 is none', { start: 20, courseId: 'c', attachmentId: 'a' }, { a: 0 }, 20],
])('it begins %s', async (_, options, left, begins) => {
  const store = usePersistenceStore()
  if (Object.keys(left).length) store.SET_LOCAL_CURRENTTIME({ '7c': left })
  const { audio, element } = place(options, 100.6)
  await audio.trigger('loadedmetadata')
  expect(element.currentTime).toBe(begins)
  // A place is taken out of the store once it is used, even one at the end that leads to 0. What
  // stays is the other entry "b", and a place of 0, which counts as none and is not removed.
  const others = Object.fromEntries(Object.entries(left).filter(([id, seconds]) => id === 'b' || !seconds))
  expect(store.saveLocalCurrentTime).toEqual(Object.keys(others).length ? { '7c': others } : {})
})

test('an iPhone begins there once it can play, and is not thrown back by a later stall', async () => {
  const { audio, at, element } = place({ start: 20 })
  await audio.trigger('loadedmetadata')
  // The element stands at 0 again, as if it had ignored the place set with the metadata. That is
  // more than a second before 20, so it is set once more and then forgotten, which leaves the 5
  // below alone.
  await at(0, 'canplay')
  expect(element.currentTime).toBe(20)
  await at(5, 'canplay')
  expect(element.currentTime).toBe(5)
})

test('only what was listened to counts, and a stop near the end says so', async () => {
  const { player, at } = place()
  await at(0, 'play')
  // Of the steps 0, 900, 900, 4000 and 500 ms, the one of 4000 is no shorter than the stall limit
  // and adds nothing: 2300 ms are left, told as 2 whole seconds. The place 9.5 is floored to 9.
  for (const [second, passed] of [
    [0, 0],
    [0.9, 900],
    [1.8, 900],
    [9, 4000],
    [9.5, 500],
  ] as const) {
    vi.advanceTimersByTime(passed)
    await at(second)
  }
  expect(player.vm.progressAPI()).toEqual({ studyTime: 2, currentTime: 9, duration: 100 })
  // 50 seconds remain here and 2.5 at the next stop; only a rest of 3 or less flushes.
  await at(50, 'pause')
  await at(97.5, 'pause')
  expect(player.emitted('commit')).toEqual([[false], [true]])
  player.vm.resetLearnTime()
  expect(player.vm.progressAPI()).toMatchObject({ studyTime: 0 })
})

test('a page may ask for a pause, and forbid taps', async () => {
  const store = usePlayersStore()
  store.SET_MP3_TYPE(false)
  const { player, element, at } = place()
  await player.get('.stage').trigger('click')
  expect(element.play).not.toHaveBeenCalled()
  store.SET_MP3_TYPE(true)
  await player.get('.stage').trigger('click')
  expect(element.play).toHaveBeenCalledTimes(1)
  // It stands 2.5 seconds before the end, yet a pause asked for by the page commits `false`. The
  // mocked `pause` sends no event, so there is no second commit.
  await at(97.5, 'play')
  store.ATTACHMENT_PAUSE_PLAY(true)
  // The player takes the request back itself a tick after hearing it, so that a later one is a
  // change again.
  await vi.waitFor(() => expect(store.attachmentsPausePLay).toBe(false))
  expect(player.emitted('commit')).toEqual([[false]])
  expect(element.pause).toHaveBeenCalled()
})

test('each player has a slider and timers of its own, and goes on when the finger lifts', async () => {
  const [one, two] = [place(), place()]
  const drag = async ({ player }: typeof one, seconds: number) => {
    const slider = player.get<HTMLInputElement>('input')
    slider.element.value = String(seconds)
    await slider.trigger('input')
    // Back at its beginning a finger brings no "change".
    await slider.trigger('touchend')
  }
  await one.audio.trigger('loadedmetadata')
  await two.audio.trigger('loadedmetadata')
  await drag(one, 40)
  expect(one.element.currentTime).toBe(40)
  // The sound has moved to 41, but for a second after the drag the display holds the chosen 40.
  await one.at(41)
  expect(one.shown()).toEqual(['00:00:40', '00:01:40'])
  vi.advanceTimersByTime(500)
  await drag(two, 10)
  // That makes 1100 ms since the first drag and 600 since the second. With a shared timer the
  // second drag would have put off the first player's release, and it would still show 40.
  vi.advanceTimersByTime(600)
  await one.at(42)
  expect(one.shown()[0]).toBe('00:00:42')
})

test('the controls go two seconds after a touch, while it plays', async () => {
  const { player, at } = place()
  const bar = () => player.get('.audio-bar').isVisible()
  await vi.advanceTimersByTimeAsync(3000)
  expect(bar()).toBe(true)
  await at(0, 'play')
  await vi.advanceTimersByTimeAsync(2100)
  expect(bar()).toBe(false)
  await at(1, 'pause')
  expect(bar()).toBe(true)
  expect(player.emitted('handleShowStudyBar')).toEqual([[true], [false], [true]])
})

test('without a network the place is kept when the page is left', () => {
  const { player, element } = place({ courseId: 'c', attachmentId: 'a' })
  element.currentTime = 12.5
  // This must come before the unmount, since the network is looked at only while the player is
  // leaving.
  root.isConnectNetwork = false
  player.unmount()
  expect(usePersistenceStore().saveLocalCurrentTime).toEqual({ '7c': { a: 12.5 } })
})

test('where sound wants a tap first, there is a button for it; a lost file can be asked for again', async () => {
  const { player, audio, element, at } = place({ autoplay: true })
  // The player knows the refusal by its name alone; other failures of `play` show no button.
  vi.mocked(element.play).mockRejectedValue(Object.assign(new Error(), { name: 'NotAllowedError' }))
  expect(player.find('.start').exists()).toBe(false)
  // The first attempt to play waits 300 ms after mounting. The async advance also lets its
  // rejection arrive.
  await vi.advanceTimersByTimeAsync(300)
  expect(player.find('.start').exists()).toBe(true)
  await at(42)
  await audio.trigger('error')
  await player.get('.failed button').trigger('click')
  expect(element.load).toHaveBeenCalled()
  // The mocked `load` brings no metadata, so the event is sent by hand with the element back at 0.
  // The retry had kept 42 as the new start.
  await at(0, 'loadedmetadata')
  expect(element.currentTime).toBe(42)
})
