/*
 * Plays the phone's side of the native video player for its three platform components. `dispatch`
 * is replaced by a recorder, so each command lands in `state.calls`, and `tell` answers through
 * the callback that came with the first command. The tests check the request that starts a player,
 * the events made from answers, and what happens on refusal, on unmounting and without a video
 * section.
 */
import { flushPromises, mount } from '@vue/test-utils'
import { beforeEach, expect, test, vi } from 'vitest'
import { usePlayersStore } from '@/common/stores/study/players.store'
import type { NativePlayerLoadRequest } from '@/contracts/players'
import CAndroidVideo from './CAndroidVideo.vue'
import CHarmonyVideo from './CHarmonyVideo.vue'
import CIOSVideo from './CIOSVideo.vue'
import type { NativePlayer } from './useNativePlayer'

interface Call {
  androidParams?: unknown[]
  iosParams?: unknown[]
  androidSuc?: (answer: unknown) => void
  iosSuc?: (answer: unknown) => void
  androidFailed?: (reason?: unknown) => void
}
/**
 * Hoisted because the mock factories below are lifted above the imports and read this object.
 */
const state = vi.hoisted(() => ({
  page: 'course-detail-index',
  isGuest: false,
  calls: [] as [method: string, call: Call][],
}))
// The rest of the module stays real. The query's `needM3U8Token` is what makes `alivideoflag` true
// on Android and Harmony and leaves it false on iOS.
vi.mock('@/common/navigation/navigation', async (original) => ({
  ...(await original<object>()),
  currentPage: () => ({ name: state.page, query: { needM3U8Token: '1' } }),
}))
vi.mock('@/common/settings/addresses', async (original) => ({
  ...(await original<object>()),
  ifOpenPreview: () => state.isGuest,
}))
// The space in the token shows whether it gets encoded. Any other dispatch is recorded without its
// own name, as the plugin's method and the call.
vi.mock('@/common/dispatch', () => ({
  dispatch: async (name: string, ...args: unknown[]) =>
    name === 'createM3u8TokenForMedia' ? 'to ken' : void state.calls.push(args as [string, Call]),
}))
beforeEach(() => {
  // The object is changed and not replaced, since the mocks hold on to this very one.
  Object.assign(state, { page: 'course-detail-index', isGuest: false, calls: [] })
  usePlayersStore().$reset()
})

const players = { android: CAndroidVideo, ios: CIOSVideo, harmony: CHarmonyVideo }
const SOURCE = { id: '9', def: 0, path: 'a' }
async function start(platform: keyof typeof players = 'android', props: Record<string, unknown> = {}) {
  const video = mount(players[platform], {
    props: {
      options: { sources: [{ src: 'http://learn/a.m3u8?x=1' }], attachmentId: '9', start: 30 },
      sourcesList: [SOURCE],
      ...props,
    },
  })
  // The request is put together asynchronously, so the load command comes some time after
  // mounting. Without a video section it does not come, and waiting for it would fail.
  if (usePlayersStore().curVideoType) await vi.waitFor(() => expect(state.calls).toHaveLength(1))
  const [method, call] = state.calls[0] ?? []
  // The phone answers with JSON text, to the callback of whichever platform was started.
  const tell = (event: Record<string, unknown>) => (call.androidSuc ?? call.iosSuc)!(JSON.stringify(event))
  const params = (at: number) => (state.calls[at][1].androidParams ?? state.calls[at][1].iosParams)!
  return {
    video,
    method,
    tell,
    params,
    // The load command is left out, so index 0 is the first command after it.
    commands: () => state.calls.slice(1).map((_, n) => params(n + 1)),
    request: () => JSON.parse(String(params(0)[0])) as NativePlayerLoadRequest,
    events: () => video.findComponent({ name: 'NativeVideo' }).emitted(),
  }
}

test.each([
  ['android', 'androidVideoBusiness', true],
  ['ios', 'iosVideoBusiness', false],
  ['harmony', 'harmonyVideoBusiness', true],
] as const)('%s starts its player once, and loads until that answers', async (platform, plugin, alivideoflag) => {
  localStorage.setItem('localStorage_cache_user_data', JSON.stringify({ currentUser: { id: '7' } }))
  // The options name 30, so the saved 55 is not used, but it is spent all the same: the place
  // reads '0' afterwards.
  localStorage.setItem('currentTime', '55')
  const { method, params, request, tell } = await start(platform)
  // The code of a command is its last parameter; loading has 0.
  expect([method, params(0)[1]]).toEqual([plugin, 0])
  expect(request()).toMatchObject({
    routeFlag: true,
    courseRouteFlag: true,
    alivideoflag,
    sourceList: [SOURCE],
    options: { userid: '7', start: 30, attachmentId: '9' },
  })
  expect(request().options.m3u8tokenUrl).toContain('course-study')
  expect(localStorage.getItem('currentTime')).toBe('0')
  expect(usePlayersStore().isLocalVideoPlayerLoading).toBe(true)
  // Even a code without a meaning ends the loading, because it proves that the player answers.
  tell({ code: 999 })
  expect(usePlayersStore().isLocalVideoPlayerLoading).toBe(false)
})

test.each(['android', 'ios', 'harmony'] as const)('a guest on %s', async (platform) => {
  state.isGuest = true
  const { request } = await start(platform)
  const { sourceList, options } = request()
  // On Harmony a guest's request keeps the list of sources and the unsigned address.
  if (platform === 'harmony')
    return expect([sourceList, options.sources[0].src]).toEqual([[SOURCE], 'http://learn/a.m3u8?x=1'])
  // The address already has a query, so the token is joined with "&", and its space becomes "%20".
  expect(options).toMatchObject({
    sources: [{ src: 'http://learn/a.m3u8?x=1&access_token=to%20ken' }],
    attachmentId: '',
    ifOpenPreview: true,
    showSetBtn: false,
  })
  expect(sourceList).toEqual([])
})

test('it tells where it stands, and what the phone reports', async () => {
  const { tell, commands, events } = await start('ios')
  tell({ code: 16 })
  const player = (events().ready[0] as [NativePlayer])[0]
  expect([player.duration(), player.currentTime()]).toEqual([0, 0])
  // The length comes before the place, and both stay text. `currentTime(0)` reads the place and
  // sends nothing, because 0 counts as no second given.
  tell({ code: 22, data: '125.5&30.2' })
  expect([player.duration(), player.currentTime(), player.currentTime(0)]).toEqual(['125.5', '30.2', '30.2'])
  expect(localStorage.getItem('currentTime')).toBe('30.2')
  expect(commands()).toEqual([])
  // `seek(0)` does reach the phone, as '0'.
  player.seek(0)
  player.currentTime(95)
  player.taskDispatcher(24)
  expect(commands()).toEqual([['0', 5], ['95', 5], [24]])
  // Data of '0' or 0 both mean `timeoutCallback`, and missing data means `timeoutReset`. The note
  // takes its second from `currentTime`, since this is iOS.
  for (const event of [
    { code: 36, data: '0' },
    { code: 36, data: 0 },
    { code: 36 },
    { code: 41, currentTime: 12 },
    { code: 51 },
    { code: 71, id: '3' },
    { code: 37 },
  ])
    tell(event)
  expect(events()).toMatchObject({
    timeoutCallback: [[], []],
    timeoutReset: [[]],
    addNote: [[{ addNote: true, currentTime: 12 }], [{ addNote: false }]],
    clickBarrageAddOne: [[{ id: '3' }]],
    videoprogressflush: [[]],
  })
})

test('a phone that refuses lets the page go on, and offers to try again', async () => {
  const { video } = await start()
  // The refusal comes through the plugin's own callback, not through a rejected dispatch.
  state.calls[0][1].androidFailed!('no')
  await flushPromises()
  expect(usePlayersStore().isLocalVideoPlayerLoading).toBe(false)
  expect(video.findComponent({ name: 'StatusComponentApp' }).props('status')).toBe('loadError')
})

test('a player that has gone lets go of the phone and hears nothing more', async () => {
  const { video, tell, commands, events } = await start()
  video.unmount()
  expect(usePlayersStore().isLocalVideoPlayerLoading).toBe(false)
  // Releasing also goes through `dispatch`, with the page's flag before the code.
  expect(commands()).toEqual([[{ courseRouteFlag: true }, 24]])
  // The next one loads.
  usePlayersStore().SET_LOCAL_VIDEO_PLAYER_LOADING_STATE(true)
  // The late answer must neither end the loading of the next player nor become an event.
  tell({ code: 17 })
  expect([usePlayersStore().isLocalVideoPlayerLoading, events().pause]).toEqual([true, undefined])
})

test('without a video section nothing reaches the phone', async () => {
  // Set before mounting, because the load is decided when the component is mounted.
  usePlayersStore().SET_VIDOE_TYPE(false)
  const { video } = await start()
  await video.setProps({ showTips: true })
  expect(state.calls).toEqual([])
  // Turning the section on does not load afterwards; the first thing that reaches the phone is the
  // next change of the warning.
  usePlayersStore().SET_VIDOE_TYPE(true)
  await video.setProps({ showTips: false })
  expect(state.calls[0][1].androidParams).toEqual([false, 6])
})
