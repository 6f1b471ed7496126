/*
 * Plays sign-in, sign-out and notification taps against a mocked `startPlugin` and `dispatch`,
 * while the stores and `root` are real. The tests lean on each other: `isRunning` and the opener
 * given to `openNotifications` live in their modules and outlast a test. The last test never
 * starts push itself, so it needs an earlier one to have done so; alone, its messages would just
 * be kept.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { dispatch } from '@/common/dispatch'
import { root } from '@/common/root'
import { useLoginStore } from '@/common/stores/login/login.store'
import { useSystemStore } from '@/common/stores/system/system.store'
import { startPlugin } from '../startPlugin'
import { hearNotifications } from './notifications'
import { cleanJpushService, jPushInitial, onTagsWithAlias, pushMsghander } from './push'

vi.mock('@/common/dispatch', () => ({ dispatch: vi.fn(() => Promise.resolve()) }))
vi.mock('@/common/navigation/navigation', () => ({ currentPage: () => ({ name: 'home-index' }) }))
vi.mock('../startPlugin', () => ({ startPlugin: vi.fn() }))

/** The member taps a notification. */
const opened = (detail: unknown) => document.dispatchEvent(new CustomEvent('openNotification', { detail }))
// Once for the whole file: a second call would add a second listener, and one tap would be opened
// twice.
hearNotifications()

const asked = () => vi.mocked(startPlugin).mock.calls.map(([name]) => name.replace('pushPlugin_', ''))
// The calls of `startPlugin` pile up, which is why the tests cut or clear them by themselves.
beforeEach(() => vi.mocked(dispatch).mockClear())

test('the next member of the phone gets push of their own, with one listener for all', async () => {
  await jPushInitial()
  await onTagsWithAlias('c-1', 'm-1')
  await cleanJpushService()
  expect(asked().slice(-3)).toEqual(['clearLocalNotifications', 'setTagsWithAlias', 'stopPush'])
  vi.mocked(startPlugin).mockClear()
  await onTagsWithAlias('c-1', 'm-2')
  // The sign-out has reset `isRunning`, so the whole start runs again before the new names are
  // set.
  expect(asked()).toEqual(['Init', 'resumePush', 'setApplicationIconBadgeNumber', 'setBadge', 'setTagsWithAlias'])
  expect(vi.mocked(startPlugin).mock.calls.at(-1)![1]).toMatchObject({ androidParams: { alias: 'm_2', tags: ['c_1'] } })
})

test('a sign-out that the service answers late leaves the next member their push', async () => {
  await jPushInitial()
  let answer = () => {}
  // The first answer goes to `clearLocalNotifications`, the second holds `setTagsWithAlias` open
  // until `answer` is called.
  vi.mocked(startPlugin)
    .mockClear()
    .mockImplementationOnce(async () => undefined)
    .mockImplementationOnce(
      () =>
        new Promise<void>((resolve) => {
          answer = resolve
        }),
    )
  const leaving = cleanJpushService()
  await vi.waitFor(() => expect(asked()).toContain('setTagsWithAlias'))
  // This sets `isRunning` again before the old sign-out goes on, which makes it skip `stopPush`.
  await onTagsWithAlias('c-1', 'm-2')
  answer()
  await leaving
  expect(asked()).not.toContain('stopPush')
})

test('a message opens what it names; one that starts the app waits for the first page, unless the home has taken it', async () => {
  const message = { extras: '{"businessType":1,"businessId":"5"}' }
  const system = useSystemStore()
  useLoginStore().isLogin = true
  root.initLoading = false
  // In the first round the cache is emptied as a home would do it, in the second the message
  // stays. Both openings go on waiting.
  for (const isTaken of [true, false]) {
    opened(message)
    await vi.waitFor(() => expect(system.pushCacheMsg).toEqual(message))
    expect(dispatch).not.toHaveBeenCalled()
    if (isTaken) system.SET_PUSH_CACHE_MSG(undefined)
  }
  root.initLoading = true
  // Both openings wake with the same object: the first finds it in the cache, clears it and
  // dispatches; the second finds nothing and ends. Hence a single call.
  await vi.waitFor(() => expect(dispatch).toHaveBeenCalledWith('scanUrl', '{"businessType":1,"businessId":"5"}'))
  expect(dispatch).toHaveBeenCalledTimes(1)
  expect(system.pushCacheMsg).toBeUndefined()
  await pushMsghander({ url: 'https://a.example/#/rank' })
  expect(dispatch).toHaveBeenLastCalledWith('scanUrl', 'https://a.example/#/rank')
})
