/*
 * Drives `scanQRCode` through the real handlers and scanners; only the edges are fake. `flags`
 * decide which host the platform module reports, globals on `window` play the host's SDK, and a
 * transport answers for the link service. Each test checks what the caller receives and which
 * notices the member sees. Hosts, flags, session storage and calls are reset before each test, but
 * `newest` in `scanQRCode.ts` carries over; resolving its settled promise again does nothing.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { toast } from '@/common/feedback/feedback'
import { setTransport } from '@/common/request/http'
import { useSysStore } from '@/common/stores/sys/sys.store'
import { reportError } from '../device/reportError'
import { scanQRCode } from './scanQRCode'

/**
 * Mock factories run before the ordinary code of the module, so what they read has to be hoisted
 * with them.
 */
const flags = vi.hoisted(() => ({
  isHarmony: false,
  isWechat: false,
  isWXWork: false,
  isDingTalk: false,
  isDovrel: false,
  UA: '',
}))
// Getters, not values: a test changes a flag long after the importing modules have loaded, and
// they still see it. Everything else of the platform module stays real.
vi.mock('@/common/platform/platform', async (original) =>
  Object.defineProperties(
    { ...(await original<object>()) },
    Object.fromEntries(Object.keys(flags).map((name) => [name, { get: () => flags[name as 'UA'] }])),
  ),
)
vi.mock('@/common/feedback/feedback', () => ({ toast: vi.fn() }))
vi.mock('../device/reportError', () => ({ reportError: vi.fn() }))

const page = window as unknown as Record<string, unknown>
/**
 * Addresses that the link service was asked for.
 */
const asked: string[] = []
beforeEach(() => {
  Object.assign(flags, {
    isHarmony: false,
    isWechat: false,
    isWXWork: false,
    isDingTalk: false,
    isDovrel: false,
    UA: '',
  })
  // The scanners reach their hosts through these globals, so one left behind would leak into the
  // next test.
  for (const name of ['mrlContainer', 'wx', 'dd', 'lx', 'dovrel', 'mrlAppScanQRCode']) delete page[name]
  sessionStorage.clear()
  asked.length = 0
  vi.clearAllMocks()
  for (const level of ['debug', 'warn'] as const) vi.spyOn(console, level).mockImplementation(() => undefined)
  useSysStore().SYSTEM_SET_SETTING_DATA({ cloudFileWebUrl: 'https://files.example/' })
  // Only an address that ends in `/known` has a long form; for the others the scan must fall back
  // to the text it read.
  setTransport(async ({ url }) => {
    asked.push(url)
    return url.endsWith('/known')
      ? { status: 200, body: { longUrl: 'https://a.example/#/qrScan?businessType=1' } }
      : { status: 404, body: {} }
  })
})
const said = () => vi.mocked(toast).mock.calls.map(([text]) => text)

/** The native scanner finds this. */
const phoneFinds = (scan: () => Promise<unknown>) => {
  // `scan` may answer late or reject, because it is awaited within the plugin's own promise.
  page.mrlContainer = { handlers: {}, plugins: { scanner: { scan: async () => ({ text: await scan() }) } } }
}

/**
 * Type 0 is falsy but still names something: `readBusiness` compares it with undefined.
 */
const business = { businessType: 0, businessId: '5' }
// An empty text ends without a notice, while `{ colour: 1 }` has neither a type nor an id and
// brings one. The JSON text stays a string, since `scanQRCode` parses nothing.
test.each([
  ['a text', 'hello', 'hello'],
  ['a JSON text, left to the caller', JSON.stringify(business), JSON.stringify(business)],
  ['a record', business, business],
  ['a short link', 'https://s.example/short/known', 'https://a.example/#/qrScan?businessType=1'],
  ['a short link that nobody knows', 'https://s.example/short/lost', 'https://s.example/short/lost'],
  ['nothing: cancelled', '', undefined],
  ['a record that names nothing', { colour: 1 }, undefined, 'mrl.1074059'],
])('the phone reads %s', async (_, found, payload, notice?: string) => {
  phoneFinds(async () => found)
  expect(await scanQRCode()).toEqual(payload)
  expect(said()).toEqual(notice ? [notice] : [])
})

// The code must stay one path segment: in `a/b?x#y` the query and the fragment go and the slash
// becomes `%2F`. The path with dots is asked for as `-`, and an empty code causes no request. In
// all three cases the caller gets the link as scanned.
test.each([
  ['https://s.example/short/a/b?x#y', 'https://files.example/api/v1/cloud-file/short/get-long-url/a%2Fb'],
  ['https://s.example/short/a/../../b', 'https://files.example/api/v1/cloud-file/short/get-long-url/-'],
  ['https://s.example/short/', undefined],
])('the link service is asked for one code only: %s', async (link, url) => {
  phoneFinds(async () => link)
  expect(await scanQRCode()).toBe(link)
  expect(asked).toEqual(url ? [url] : [])
})

/**
 * Puts the same functions where each of the three SDKs keeps its own; the flags decide which one
 * is used.
 */
const messenger = (scan: object) => ({ dd: { biz: { util: scan } }, lx: { device: scan }, wx: scan })
/**
 * The callbacks of the SDKs in one type; each fake takes just those it calls.
 */
interface Callbacks {
  success(answer: object): void
  cancel(): void
  fail(error: object): void
  onSuccess(answer: object): void
  onFail(error: object): void
}
// Three endings have to stay apart: a cancelled scan gives undefined silently, a failure with a
// value brings one notice, and a rejection without a value, as in the plain browser, brings
// another. DingTalk's code `-1` is a cancellation, its code `3` a failure.
test.each<[string, Partial<typeof flags>, object, unknown, string?]>([
  [
    'WeChat',
    { isWechat: true },
    messenger({ scanQRCode: ({ success }: Callbacks) => success({ resultStr: 'a' }) }),
    'a',
  ],
  ['WeChat, cancelled', { isWechat: true }, messenger({ scanQRCode: ({ cancel }: Callbacks) => cancel() }), undefined],
  ['DingTalk', { isDingTalk: true }, messenger({ scan: ({ onSuccess }: Callbacks) => onSuccess({ text: 'a' }) }), 'a'],
  [
    'DingTalk, cancelled',
    { isDingTalk: true },
    messenger({ scan: ({ onFail }: Callbacks) => onFail({ errorCode: '-1' }) }),
    undefined,
  ],
  [
    'DingTalk, failed',
    { isDingTalk: true },
    messenger({ scan: ({ onFail }: Callbacks) => onFail({ errorCode: '3' }) }),
    undefined,
    'mrl.261700014131253248',
  ],
  ['Lanxin', { UA: 'lanxin' }, messenger({ scanCode: ({ success }: Callbacks) => success({ result: 'a' }) }), 'a'],
  [
    'Lanxin, cancelled',
    { UA: 'lanxin' },
    messenger({ scanCode: ({ fail }: Callbacks) => fail({ code: -7 }) }),
    undefined,
  ],
  [
    'the staff app',
    { isDovrel: true },
    { dovrel: { exec: (_: string, __: string, answer: (text: string) => void) => answer('{"code":0,"data":"a"}') } },
    'a',
  ],
  [
    'the staff app, refused',
    { isDovrel: true },
    { dovrel: { exec: (_: string, __: string, answer: (text: string) => void) => answer('{"code":1}') } },
    undefined,
    'mrl.261700014131253248',
  ],
  ['a plain browser', {}, {}, undefined, 'mrl.213502285328814080'],
])('%s', async (_, host, objects, payload, notice) => {
  Object.assign(flags, host)
  Object.assign(page, objects)
  expect(await scanQRCode()).toEqual(payload)
  expect(said()).toEqual(notice ? [notice] : [])
})

// `<html>` isn't JSON, so parsing throws and the raw answer goes into the report.
test("an answer of the staff app that can't be read is reported", async () => {
  flags.isDovrel = true
  page.dovrel = { exec: (_: string, __: string, answer: (text: string) => void) => answer('<html>') }
  await scanQRCode()
  expect(reportError).toHaveBeenCalledWith('QuobinAPP扫码异常：<html>')
})

// An error's own message is shown as it is; without a script the rejection has no value and the
// default text appears. `../evil` fails the pattern for ids, so the phone's scanner runs although
// the company's script is there.
test.each<
  [companyId: string, script: (() => Promise<string>) | undefined, payload: string | undefined, notice?: string]
>([
  ['a-1', async () => 'of the company', 'of the company'],
  ['a-1', () => Promise.reject(new Error('no camera')), undefined, 'no camera'],
  ['a-1', undefined, undefined, 'mrl.213499094176501760'],
  ['../evil', async () => 'of the company', 'of the phone'],
])('a company with a scanner of its own: %s %o', async (companyId, script, payload, notice) => {
  phoneFinds(async () => 'of the phone')
  page.mrlAppScanQRCode = script
  sessionStorage.setItem('freeAuthAppScan', JSON.stringify({ qrSwitch: 1, companyId }))
  expect(await scanQRCode()).toBe(payload)
  expect(said()).toEqual(notice ? [notice] : [])
})

test('what an older scanner finds goes to whoever asked last', async () => {
  const answers: ((text: string) => void)[] = []
  phoneFinds(() => new Promise((resolve) => answers.push(resolve)))
  const older = scanQRCode()
  const newer = scanQRCode()
  expect(await older).toBeUndefined()
  // The scanners open asynchronously, so both must be waiting before the first can answer.
  await vi.waitFor(() => expect(answers).toHaveLength(2))
  // This answer belongs to the older scan, whose caller was already released with undefined when
  // the newer one began. The second scanner never answers at all.
  answers[0]!('a')
  expect(await newer).toBe('a')
})
