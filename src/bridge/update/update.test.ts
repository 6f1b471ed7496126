/*
 * Tests the check for a new version and the maintenance page, with the two requests, the dialogs
 * and the opening of links mocked. The tests share `maintenance` and `root`, so both are set back
 * before each one: no maintenance, and a start that is already through.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { newVersionApi, updateServerApi } from '@/common/api/start.api'
import { alertBox, confirmBox, toast } from '@/common/feedback/feedback'
import { root } from '@/common/root'
import { jumpToUrl } from '../device/links'
import { maintenance } from './maintenance'
import { checkOnlineUpdate, checkUpdateServer } from './update'

vi.mock('@/common/api/start.api', () => ({ newVersionApi: vi.fn(), updateServerApi: vi.fn() }))
vi.mock('@/common/feedback/feedback', () => ({
  alertBox: vi.fn(),
  confirmBox: vi.fn(),
  toast: vi.fn(),
  showFailure: vi.fn(),
}))
vi.mock('../device/links', () => ({ jumpToUrl: vi.fn(() => Promise.resolve()) }))

const version = { version: '12.7.0', url: 'https://a.example/app.apk' }
beforeEach(() => {
  // Also drops `Once` answers that a test has left unused.
  vi.resetAllMocks()
  maintenance.value = undefined
  root.initLoading = true
})

// `null` and an object without a version both mean that there is nothing new. `forcedDetection`
// marks the check by hand, which answers `'noNewVersion'`; the silent one gives `undefined`.
test.each([null, {}])('only who asks by hand hears that there is nothing new: %o', async (answer) => {
  vi.mocked(newVersionApi).mockResolvedValue(answer as null)
  expect(await checkOnlineUpdate({ forcedDetection: true })).toBe('noNewVersion')
  expect(await checkOnlineUpdate()).toBeUndefined()
  expect(confirmBox).not.toHaveBeenCalled()
})

test('a new version opens when the member takes it, and may wait', async () => {
  vi.mocked(newVersionApi).mockResolvedValue(version)
  // First a refusal, then a consent: only the second may open the address.
  vi.mocked(confirmBox).mockResolvedValueOnce(false).mockResolvedValueOnce(true)
  await checkOnlineUpdate()
  expect(jumpToUrl).not.toHaveBeenCalled()
  await checkOnlineUpdate()
  expect(jumpToUrl).toHaveBeenCalledWith(expect.objectContaining({ url: version.url }))
})

test('one without which nothing works is offered until it is there', async () => {
  vi.mocked(newVersionApi).mockResolvedValue({ ...version, forced: true })
  // The forced notice comes back after each jump, so two confirmations give two jumps. The third
  // call rejects, because the offer would otherwise go on without end.
  vi.mocked(alertBox)
    .mockResolvedValueOnce()
    .mockResolvedValueOnce()
    .mockRejectedValueOnce(new Error('the app was closed'))
  await expect(checkOnlineUpdate()).rejects.toThrow('closed')
  expect(jumpToUrl).toHaveBeenCalledTimes(2)
})

test("the start doesn't wait for the answer, and asks when the app stands", async () => {
  root.initLoading = false
  vi.mocked(newVersionApi).mockResolvedValue(version)
  // Returns although `initLoading` is still `false`; the question comes once the flag turns
  // `true`.
  await checkOnlineUpdate({ init: true, popAfterClose: true })
  expect(confirmBox).not.toHaveBeenCalled()
  root.initLoading = true
  await vi.waitFor(() => expect(confirmBox).toHaveBeenCalledOnce())
})

test('the maintenance page goes when the service is back', async () => {
  // The answers serve the three checks in turn: the first sets the page, the second finds the
  // service still down and shows its message, and the third, `null`, clears the page.
  vi.mocked(updateServerApi)
    .mockResolvedValueOnce({ message: '升级中' })
    .mockResolvedValueOnce({ message: '升级中' })
    .mockResolvedValueOnce(null)
  await checkUpdateServer()
  expect(maintenance.value).toBeDefined()
  await checkOnlineUpdate()
  expect(toast).toHaveBeenCalledWith('升级中')
  await checkOnlineUpdate()
  expect(maintenance.value).toBeUndefined()
  // While the page is up, a check asks for the state of the service and not for a version, even in
  // the call that clears it.
  expect(newVersionApi).not.toHaveBeenCalled()
})
