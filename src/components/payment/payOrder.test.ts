/*
 * Runs the real payOrder with a fake transport and a fake callHandler, and reads from the
 * handler's last call which address would open. The server's answers and the current page are
 * plain variables, which the tests change to make an order fail or the member leave.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { serveActions } from '@/common/dispatch'
import { errorMessage } from '@/common/feedback/errorCodes'
import { decrypt } from '@/common/platform/cipher'
import { setTransport } from '@/common/request/http'
import { root } from '@/common/root'
import { useSysStore } from '@/common/stores/sys/sys.store'
import { payOrder } from './payOrder'

const page = { path: '/course/7' }
vi.mock('@/common/navigation/navigation', async (original) => ({
  ...(await original<object>()),
  // A fresh copy each time: a page remembered from an earlier call must not change when a test
  // sets page.path.
  currentPage: () => ({ ...page }),
}))
vi.mock('@/common/platform/container', () => ({ hasContainer: () => true }))
vi.mock('@/common/session/session', async (original) => ({
  ...(await original<object>()),
  whenSettings: async () => undefined,
}))
const callHandler = vi.fn()
window.mrlEdition = { ...window.mrlEdition, key: '0123456789abcdef' }
serveActions({ callHandler: async () => ({ callHandler }) })

const answers: Record<string, unknown> = {}
beforeEach(() => {
  callHandler.mockReset().mockResolvedValue(undefined)
  page.path = '/course/7'
  root.global.currentUser = { rootOrganization: { id: 'org' } } as never
  useSysStore().settingData = { cloudPaySite: 'https://pay.example' } as never
  Object.assign(answers, { token: { token: 't1' }, 'pre-order': { orderNo: 'o1' } })
  // Answers go by the last part of the path: a request ending in /pre-order gets the order number.
  setTransport(async ({ url }) => ({ status: 200, body: answers[new URL(url, 'http://a').pathname.split('/').pop()!] }))
})
const order = { goodsId: 'no_id', goodsType: 0, goodsNum: 30, referer: 'https://app.example/#/coin?a=1&b=x y' } as const

test('the payment page learns seven fields, and the member is told when they are back', async () => {
  const nativeCallback = vi.fn()
  await payOrder({ ...order, nativeCallback })
  const { url } = callHandler.mock.lastCall![1] as { url: string }
  expect(url.startsWith('https://pay.example/mrl-cloud-pay/#/mobile-pay?q=')).toBe(true)
  const query = decrypt(decodeURIComponent(url.split('?q=')[1]!))
  // The referer carries its own & and a space, which must be escaped here or they would break the
  // pattern.
  expect(query).toMatch(/^token=t1&orderId=o1&companyId=org&referer=[^& ]+&isApp=[01]&payType=&purchaseType=0$/)
  expect(new URLSearchParams(query).get('referer')).toBe(order.referer)
  await vi.waitFor(() => expect(nativeCallback).toHaveBeenCalledTimes(1))
})

test('without a token or an order nothing opens, and the caller learns why', async () => {
  // Turns both outcomes into a text, so that an order that wrongly succeeds shows as 'opened'.
  const why = () => payOrder(order).then(() => 'opened', errorMessage)
  answers.token = {}
  expect(await why()).toBe('没能创建订单，请稍后再试。')
  Object.assign(answers, { token: { token: 't1' }, 'pre-order': {} })
  expect(await why()).toBe('没能创建订单，请稍后再试。')
  expect(callHandler).not.toHaveBeenCalled()
})

test('whoever has left meanwhile, or closed the dialog, is not taken to the payment', async () => {
  // Not awaited yet: the page changes while the order is still under way.
  const paying = payOrder(order)
  page.path = '/home'
  await paying
  let isClosed = false
  // The page is '/home' from start to end this time, so only the closed dialog can stop the
  // payment. The function reads isClosed at each call and so notices a later change.
  const buying = payOrder({ ...order, isGivenUp: () => isClosed })
  isClosed = true
  await buying
  expect(callHandler).not.toHaveBeenCalled()
})
