/*
 * Mounts the video component with its media source and dispatch replaced, and checks which
 * addresses it loads, what it does after failures and what it shows. The fake source only writes
 * down addresses, so the tests raise media events by hand to move the player on. One test puts a
 * fake constructor on the window to check that a player from outside is led through the same
 * handle. The last two tests call the helpers for clocks, cues, cursors and thumbnails directly.
 */
import { flushPromises, mount } from '@vue/test-utils'
import { beforeEach, expect, test, vi } from 'vitest'
import { dispatch } from '@/common/dispatch'
import { clock } from '@/common/format/durations'
import { useHomeStore } from '@/common/stores/home/home.store'
import { useLoginStore } from '@/common/stores/login/login.store'
import type { PlayerOptions } from '@/contracts/players'
import type { AnyPlayer } from '../VideoPlayer/player.types'
import CAliVideo from './CAliVideo.vue'
import { secondsOf } from './clock'
import { cursorPlace } from './cursorRepair'
import { hasOutsidePlayer } from './outsidePlayer'
import { cueAt, withoutEndMarks } from './subtitles'
import { readThumbnails } from './thumbnails'

/**
 * Addresses in the order in which they were given to the media source, so its length is also the
 * number of loads.
 */
const loaded: string[] = []
// Vitest lifts these mocks above the constants they use. That works because `loaded` and `page`
// are read only inside functions that run later.
vi.mock('./mediaSource', () => ({
  makeMediaSource: () => ({
    load: async (_: unknown, address: string) => void loaded.push(address),
    release: () => undefined,
  }),
}))
vi.mock('@/common/dispatch', () => ({ dispatch: vi.fn() }))
/**
 * The mock hands out this same object each time, so a test changes the page by setting `name`
 * before it mounts.
 */
const page = { name: 'knowledge-detail-index' }
vi.mock('@/common/navigation/navigation', () => ({ currentPage: () => page }))

beforeEach(() => {
  loaded.length = 0
  page.name = 'knowledge-detail-index'
  // The token holds a plus sign on purpose: unescaped in a query it would be read as a space, so
  // the tests expect `%2B`.
  vi.mocked(dispatch)
    .mockReset()
    .mockResolvedValue('t+1' as never)
  useLoginStore().$patch({ isLogin: true })
  useHomeStore().$patch({ enableDetailBrowse: { course: true } })
  vi.spyOn(console, 'warn').mockImplementation(() => undefined)
})
async function place(options: Partial<PlayerOptions> = {}) {
  const player = mount(CAliVideo, {
    props: { options: { sources: [{ src: 'http://learn/a.m3u8?x=1' }], attachmentId: 'a', ...options } },
  })
  // The token is asked for and the address loaded in promises; without this wait `loaded` would
  // still be empty.
  await flushPromises()
  return player
}

// Three dispatches belong to the three streams: one while logged in, one as a guest and one when
// the guest changes the source. Only the guest's two addresses carry the token.
test('a stream asks for a token, and a guest carries it in the address', async () => {
  await place()
  useLoginStore().$patch({ isLogin: false })
  const [made] = (await place()).emitted<[AnyPlayer]>('ready')![0]
  made.setSrc!('http://learn/hd.m3u8?x=2', 'hd')
  await flushPromises()
  expect(loaded).toEqual([
    'http://learn/a.m3u8?x=1',
    'http://learn/a.m3u8?x=1&access_token=t%2B1',
    'http://learn/hd.m3u8?x=2&access_token=t%2B1',
  ])
  expect(dispatch).toHaveBeenCalledTimes(3)
  // Neither a stream without an attachment nor an mp4 file asks for a token, so the count stays at
  // three.
  await place({ attachmentId: undefined })
  await place({ sources: [{ src: 'http://learn/a.mp4' }] })
  expect(dispatch).toHaveBeenCalledTimes(3)
})

test('two failures are answered by loading again, the third one by a message with a way to retry', async () => {
  const player = await place()
  const fail = async () => {
    await player.get('video').trigger('error')
    await flushPromises()
  }
  const isTold = () => player.find('[role=alert]').exists()
  await fail()
  await fail()
  // One load from mounting and two from the repeated attempts make three; the third failure adds
  // none.
  expect([isTold(), loaded.length]).toEqual([false, 3])
  await fail()
  expect([isTold(), loaded.length]).toEqual([true, 3])
  await player.get('[role=alert] button').trigger('click')
  await flushPromises()
  // The button loads a fourth time and asks for a new token too, hence four dispatches.
  expect([isTold(), loaded.length, vi.mocked(dispatch).mock.calls.length]).toEqual([false, 4, 4])
})

// The mocked `play` never starts the element, so `paused` stays true and the pause event counts as
// a real pause. That withdraws the wish to play, and the metadata after the reload adds no call to
// the two made before.
test('what the phone has paused doesn’t start by itself once it is loaded again', async () => {
  const play = vi.spyOn(HTMLMediaElement.prototype, 'play').mockResolvedValue()
  const video = (await place({ autoplay: true })).get('video')
  await video.trigger('loadedmetadata')
  const before = play.mock.calls.length
  await video.trigger('pause')
  await video.trigger('error')
  await flushPromises()
  await video.trigger('loadedmetadata')
  expect([before, play.mock.calls.length]).toEqual([2, 2])
  play.mockRestore()
})

test('a refused token says so instead of leaving an empty place', async () => {
  // Only the first request is refused; the retry below falls back to the token set in
  // `beforeEach`.
  vi.mocked(dispatch).mockRejectedValueOnce({ status: 422 })
  const player = await place()
  expect([player.find('[role=alert]').exists(), loaded]).toEqual([true, []])
  await player.get('[role=alert] button').trigger('click')
  await flushPromises()
  expect([player.find('[role=alert]').exists(), loaded.length]).toEqual([false, 1])
})

test.each([
  ['knowledge-detail-index', {}, true],
  ['knowledge-detail-index', { showSetBtn: true }, false],
  ['course-detail-preview', {}, false],
])('on %s with %j a control bar: %s', async (name, options, hasBar) => {
  page.name = name
  expect((await place(options)).find('.prism-controlbar').exists()).toBe(hasBar)
})

test('a player from outside comes only over https and with its digest', () => {
  // The setting is read anew at each call, so one test can go through no setting, a missing
  // digest, plain http and a complete one.
  const ask = (outsidePlayer?: object) => {
    window.mrlEdition = { outsidePlayer }
    return hasOutsidePlayer()
  }
  const script = 'https://cdn.example/player.js'
  expect([
    ask(),
    ask({ script }),
    ask({ script: 'http://cdn.example/player.js', scriptIntegrity: 'sha384-x' }),
    ask({ script, scriptIntegrity: 'sha384-x' }),
  ]).toEqual([false, false, false, true])
  delete window.mrlEdition
})

test('a player from outside is built, listened to and led like our own', async () => {
  // Keeps what the component subscribes to, so that the test can raise the outside player's events
  // itself.
  const on = new Map<string, () => void>()
  const made = {
    on: (event: string, handler: () => void) => void on.set(event, handler),
    getSourceUrl: () => 'x',
    getCurrentTime: () => 12.7,
    getDuration: () => 100,
    seek: vi.fn(),
    setSpeed: vi.fn(),
    loadByUrl: vi.fn(),
    dispose: vi.fn(),
  }
  const build = vi.fn()
  class Outside {
    constructor(options: unknown, whenReady: (player: unknown) => void) {
      build(options)
      // The player reports itself ready only after its constructor has returned, so the component
      // can't count on it during construction.
      queueMicrotask(() => whenReady(made))
    }
  }
  // With the constructor already on the window the loader returns it at once and fetches no
  // script.
  Object.assign(window, {
    Aliplayer: Outside,
    mrlEdition: { outsidePlayer: { script: 'https://cdn.example/player.js', scriptIntegrity: 'sha384-x' } },
  })
  const player = await place({ id: '7', autoplay: true, showSetBtn: true })
  expect(build).toHaveBeenCalledWith(
    expect.objectContaining({
      id: 'player-7',
      width: 'var(--app-width)',
      height: 'calc(var(--app-width) * 0.56)',
      vodRetry: 0,
      controlBarVisibility: 'never',
      source: 'http://learn/a.m3u8?x=1',
    }),
  )
  on.get('loadeddata')!()
  const [handle] =
    player.emitted<
      [{ duration: () => number; currentTime: (second?: number) => number; setSrc: (address: string) => void }]
    >('loadeddata')![0]
  expect([handle.duration(), handle.currentTime()]).toEqual([100, 12.7])
  // Zero is a real position: a check for truthiness would take this call for a question and never
  // seek.
  handle.currentTime(0)
  handle.setSrc('y')
  expect([made.seek.mock.calls, made.loadByUrl.mock.calls, player.emitted('videoprogressflush')]).toEqual([
    [[0]],
    [['y']],
    [[]],
  ])
  player.unmount()
  expect(made.dispose).toHaveBeenCalled()
  // `beforeEach` doesn't reset the window, so later mounts would otherwise get this player as
  // well.
  delete (window as { Aliplayer?: unknown }).Aliplayer
  delete window.mrlEdition
})

test('clocks, cues and cursors', () => {
  // Each part multiplies what came before by 60: 1:02:03 gives ((1 × 60) + 2) × 60 + 3 = 3723.
  expect(['1:02:03', '05:07', '12', ''].map(secondsOf)).toEqual([3723, 307, 12, 0])
  expect([7, 3723].map(clock)).toEqual(['00:07', '1:02:03'])
  const cues = [
    { start: 0, end: 12_000, text: '' },
    { start: 12_000, end: 13_000, text: '' },
  ]
  // A cue's end is exclusive: second 12 belongs to the cue that starts at 12,000, and second 13 to
  // none.
  expect([11, 12, 13].map((second) => cueAt(cues, second))).toEqual([0, 1, -1])
  expect(withoutEndMarks('好，开始。！')).toBe('好，开始')
  // Half a minute of a minute: 10 px of 400 belong to the cursor itself.
  expect([
    cursorPlace('0:51', '1:40', '50%', 400),
    cursorPlace('0:51', '1:40', '45%', 400),
    cursorPlace('0:01', '0:00', '', 400),
    cursorPlace('0', '0.1', '40%', 400),
  ]).toEqual([undefined, 48.5, undefined, 0])
})

// The track has Windows line ends and an address with a space. The first cue cuts its part out of
// a larger picture by negative offsets, the second shows a whole file scaled to cover.
test('small pictures for the progress bar', () => {
  const track =
    'WEBVTT\r\n\r\n00:00.000 --> 00:05.000\r\nall.jpg#xywh=160,0,160,90\r\n\r\n00:05.000 --> 00:10.000\r\nb c.jpg\r\n'
  expect(readThumbnails(track, 'https://learn/x/track.vtt')).toMatchObject([
    {
      start: 0,
      end: 5,
      style: { width: '160px', height: '90px', background: 'url("https://learn/x/all.jpg") -160px -0px' },
    },
    { start: 5, end: 10, style: { background: 'url("https://learn/x/b%20c.jpg") -0px -0px', backgroundSize: 'cover' } },
  ])
})
