import { beforeEach, expect, test, vi } from 'vitest'
import { dispatch } from '@/common/dispatch'
import { root } from '@/common/root'
import { useLoginStore } from '@/common/stores/login/login.store'
import { useSystemStore } from '@/common/stores/system/system.store'
import { startPlugin } from '../startPlugin'
import { cleanJpushService, jPushInitial, onTagsWithAlias, pushMsghander } from './push'

vi.mock('@/common/dispatch', () => ({ dispatch: vi.fn(() => Promise.resolve()) }))
vi.mock('../startPlugin', () => ({ startPlugin: vi.fn() }))

/** The member taps a notification. */
let opened: (message: unknown) => void
vi.mocked(startPlugin).mockImplementation(async (name, options) => {
  if (name === 'pushPlugin_openNotificationCallback') opened = options!.androidSuc!
})

const asked = () => vi.mocked(startPlugin).mock.calls.map(([name]) => name.replace('pushPlugin_', ''))
beforeEach(() => vi.mocked(dispatch).mockClear())

test('the next member of the phone gets push of their own, with one listener for all', async () => {
  await jPushInitial()
  await onTagsWithAlias('c-1', 'm-1')
  await cleanJpushService()
  expect(asked().slice(-3)).toEqual(['clearLocalNotifications', 'setTagsWithAlias', 'stopPush'])
  vi.mocked(startPlugin).mockClear()
  await onTagsWithAlias('c-1', 'm-2')
  expect(asked()).toEqual(['Init', 'resumePush', 'setApplicationIconBadgeNumber', 'setBadge', 'setTagsWithAlias'])
  expect(vi.mocked(startPlugin).mock.calls.at(-1)![1]).toMatchObject({ androidParams: { alias: 'm_2', tags: ['c_1'] } })
})

test('a sign-out that the service answers late leaves the next member their push', async () => {
  await jPushInitial()
  let answer = () => {}
  vi.mocked(startPlugin).mockClear().mockImplementationOnce(async () => undefined).mockImplementationOnce(() => new Promise<void>((resolve) => { answer = resolve }))
  const leaving = cleanJpushService()
  await vi.waitFor(() => expect(asked()).toContain('setTagsWithAlias'))
  await onTagsWithAlias('c-1', 'm-2')
  answer()
  await leaving
  expect(asked()).not.toContain('stopPush')
})

test('a message opens what it names; one that starts the app waits for the home', async () => {
  await jPushInitial()
  const message = { extras: '{"businessType":1,"businessId":"5"}' }
  root.initLoading = true
  useLoginStore().isLogin = false
  opened(message)
  expect(dispatch).not.toHaveBeenCalled()
  expect(useSystemStore().pushCacheMsg).toEqual(message)
  useLoginStore().isLogin = true
  opened(message)
  expect(dispatch).toHaveBeenCalledWith('scanUrl', '{"businessType":1,"businessId":"5"}')
  await pushMsghander({ url: 'https://a.example/#/rank' })
  expect(dispatch).toHaveBeenLastCalledWith('scanUrl', 'https://a.example/#/rank')
})
