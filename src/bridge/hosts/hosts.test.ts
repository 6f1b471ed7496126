/*
 * Checks how a handler finds its host, and what company scanning, messenger signing and share
 * addresses do with the state of the page. Platform flags, script loading and HTTP are mocked,
 * while the host modules themselves run for real. Tests choose a host by setting a flag or by
 * putting an API on the window, and beforeEach takes both away again.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { nextTick } from 'vue'
import { loadScript } from '@/common/platform/pageResources'
import { http } from '@/common/request/http'
import { root } from '@/common/root'
import { callHandler, checkHandler } from '../callHandler'
import { initCompanyScan } from './companyScan'
import { shareAddress } from '../sharing/shareMenus'
import { initWechat } from './wechat'

/**
 * Hoisted because vi.mock factories run before the module's ordinary constants exist.
 */
const flags = vi.hoisted(() => ({
  isHarmony: false,
  isWechat: false,
  isWXWork: false,
  isDingTalk: false,
  isDovrel: false,
  UA: '',
}))
// Getters instead of plain values let a test change a flag after the modules have imported it.
vi.mock('@/common/platform/platform', async (original) =>
  Object.defineProperties(
    { ...(await original<object>()) },
    Object.fromEntries(Object.keys(flags).map((name) => [name, { get: () => flags[name as 'UA'] }])),
  ),
)
vi.mock('@/common/platform/pageResources', () => ({ loadScript: vi.fn(() => Promise.resolve()) }))
vi.mock('@/common/request/http', () => ({ http: { post: vi.fn() } }))
// Only currentPage is replaced; the other navigation exports stay real.
vi.mock('@/common/navigation/navigation', async (original) => ({
  ...(await original<object>()),
  currentPage: () => ({ fullPath: '/' }),
}))

const page = window as unknown as Record<string, unknown>
// Session storage, the address hash and a scanner put on the window are not reset here, so tests
// that depend on them set them themselves.
beforeEach(() => {
  Object.assign(flags, { isHarmony: false, isWechat: false, isWXWork: false, isDingTalk: false, isDovrel: false })
  // Hosts and SDKs are recognised by these globals, so a leftover would choose the host of the
  // next test.
  for (const name of ['mrlContainer', 'harmony', 'Utils', 'wx', 'dd']) delete page[name]
  root.global.currentUser = undefined
  vi.clearAllMocks()
})

// Without a flag or container there is no host, hence no handler. With a container, a name that
// the app doesn't map itself falls through to the container's own handlers.
test('a handler that nobody offers rejects without a value', async () => {
  await expect(callHandler('scanCode', {})).rejects.toBeUndefined()
  page.mrlContainer = { handlers: { getWaterImg: () => 'a.png' } }
  expect(await callHandler('getWaterImg')).toBe('a.png')
  expect(await Promise.all([checkHandler('getWaterImg'), checkHandler('logout')])).toEqual([true, false])
})

test('a HarmonyOS recording ends with an empty frame', async () => {
  flags.isHarmony = true
  page.harmony = {
    // Key "k" makes the first frame "k1", which shows that the key arrives inside an array. Both
    // texts decode to 2 bytes and "end" to 0, hence [2, 2, 0].
    startPcmRecord: ([key]: string[], frame: (part: string) => void) =>
      [btoa(`${key}1`), btoa('ab'), 'end'].forEach(frame),
  }
  const frames: number[] = []
  await callHandler('startRecord', { key: 'k', successCb: (frame: ArrayBuffer) => frames.push(frame.byteLength) })
  expect(frames).toEqual([2, 2, 0])
})

test('DingTalk always turns clockwise', async () => {
  flags.isDingTalk = true
  const rotateView = vi.fn(({ onSuccess }: { onSuccess: (answer: string) => void }) => onSuccess('turned'))
  page.dd = { device: { screen: { rotateView } } }
  // The argument 2 asks for a direction, yet the call below still carries clockwise: true.
  expect(await callHandler('rotateView', 2)).toBe('turned')
  expect(rotateView).toHaveBeenCalledWith(expect.objectContaining({ clockwise: true, showStatusBar: true }))
})

test('a company with a scanner of its own can scan in any web view', async () => {
  expect(await checkHandler('scanCode')).toBe(false)
  sessionStorage.setItem('freeAuthAppScan', '{"qrSwitch":1,"companyId":"a-1"}')
  // The company is known now, but the mocked loadScript defines no scanner, so the answer stays
  // false.
  expect(await checkHandler('scanCode')).toBe(false)
  // For one call the load acts like the real script and puts the scanner on the window.
  vi.mocked(loadScript).mockImplementationOnce(async () => void (window.mrlAppScanQRCode = async () => 'code'))
  expect(await checkHandler('scanCode')).toBe(true)
})

// The id becomes part of a script address, so ids with path or query characters load nothing, nor
// does a switch at 0 or a stored null.
test.each([
  ['{"qrSwitch":1,"companyId":"a-1"}', 'callScanBridge-a-1.js'],
  ['{"qrSwitch":1,"companyId":"../../evil.example/x"}', undefined],
  ['{"qrSwitch":1,"companyId":"a?b"}', undefined],
  ['{"qrSwitch":0,"companyId":"a-1"}', undefined],
  ['null', undefined],
])('the company scanner of %s', async (stored, script) => {
  sessionStorage.setItem('freeAuthAppScan', stored)
  await initCompanyScan()
  // The digits after "_r=" are the current time, so only their form can be compared.
  expect(vi.mocked(loadScript).mock.calls.map(([{ src }]) => src)).toEqual(
    script ? [expect.stringMatching(new RegExp(`^\\.\\./bridge/${script}\\?_r=\\d+$`))] : [],
  )
})

test("WeCom signs for the member's company once it is known; WeChat gets its share menus", async () => {
  vi.mocked(http.post).mockResolvedValue({ appId: 'wx1', timestamp: 5, noncestr: 'n', signature: 's' })
  const menu = vi.fn()
  const config = vi.fn()
  page.wx = {
    config,
    // Runs the callback at once, so the share menus are filled before initWechat resolves.
    ready: (run: () => void) => run(),
    onMenuShareTimeline: menu,
    onMenuShareAppMessage: menu,
    onMenuShareQQ: menu,
    onMenuShareQZone: menu,
  }
  flags.isWXWork = true
  const signing = initWechat()
  // Gives a request that didn't wait for the company the time to go out, so that the next check
  // would notice it.
  await nextTick()
  expect(http.post).not.toHaveBeenCalled()
  // This change ends the wait in findCompany, after which the signing can finish.
  root.global.currentUser = { rootOrganization: { id: 'c-1' } } as never
  await signing
  expect(vi.mocked(http.post).mock.lastCall![1]).toMatchObject({ clientType: 2, companyId: 'c-1' })

  flags.isWXWork = false
  // The WeCom signing has filled the menus too; clearing leaves only the calls of the WeChat run
  // to count.
  menu.mockClear()
  await initWechat()
  expect(vi.mocked(http.post).mock.lastCall![1]).toMatchObject({
    clientType: 1,
    requestUrl: location.href.split('#')[0],
  })
  expect(config).toHaveBeenCalledWith(expect.objectContaining({ debug: false, appId: 'wx1', nonceStr: 'n' }))
  // One call for each of the four share menus.
  expect(menu).toHaveBeenCalledTimes(4)
})

test('the landing page of scanned codes is shared with its path in the query', () => {
  // An ordinary page is shared under its full address, hash included.
  location.hash = '#/study/1'
  expect(shareAddress()).toBe(location.href)
  // Here the hash moves into the query as routerPath=%2FqrScan%3Fa%3D1, followed by the member's
  // organization.
  location.hash = '#/qrScan?a=1'
  root.global.currentUser = { rootOrganization: { id: '7' } } as never
  expect(shareAddress()).toBe(
    `${location.href.split('#')[0]}?routerPath=${encodeURIComponent('/qrScan?a=1')}&organization=7`,
  )
})
