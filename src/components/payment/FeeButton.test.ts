/*
 * Mounts the price, the pay button and the payment dialog, and checks their words and which orders
 * they send. Orders reach a spy that is served as the action payOrder, and openPage is mocked, so
 * nothing is paid and no page opens. Timers are fake in each test, and both spies are reset before
 * it.
 */
import { flushPromises, mount } from '@vue/test-utils'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { bus } from '@/common/bus'
import { serveActions } from '@/common/dispatch'
import { openPage } from '@/common/navigation/navigation'
import { useSysStore } from '@/common/stores/sys/sys.store'
import type { PriceInfo } from '@/contracts/payment'
import FeeButton from './FeeButton.vue'
import FeeInfo from './FeeInfo.vue'
import FeeModal from './FeeModal.vue'

vi.mock('@/common/navigation/navigation', async (original) => ({
  ...(await original<object>()),
  openPage: vi.fn(),
}))
const payOrder = vi.fn()
serveActions({ payOrder: async () => ({ payOrder }) })

const coins = { payType: 1, coin: 2000, discountCoin: 1500 } as const
const money = { payType: 2, coin: 1990, discountCoin: 1990 } as const
const card = { payType: 3, coin: 0, discountCoin: 0 } as const
const info = (more: Partial<PriceInfo>): PriceInfo => ({ goodsId: '7', goodsType: 3, tipStatus: 4, ...more })

beforeEach(() => {
  vi.useFakeTimers()
  // mockReset drops the answer along with the calls, so it is given anew.
  payOrder.mockReset().mockResolvedValue(undefined)
  vi.mocked(openPage).mockReset()
  localStorage.clear()
  useSysStore().ruleConfigAll = { CURRENCY_RULE_CONFIG: { value: '{"currencyName":"stars"}' } }
})
afterEach(() => vi.useRealTimers())

// Amounts are hundredths: 1500 reads 15 and the former 2000 reads 20, unless notShowDiscount hides
// it. A bar separates the elements, and some message keys appear as they are.
test.each([
  [{ payType: 1, coin: 1990, discountCoin: 1990 }, '19.9 stars'],
  [{ payType: 1, coin: 2000, discountCoin: 1500 }, '15 stars|20'],
  [{ payType: 1, coin: 2000, discountCoin: 1500, notShowDiscount: true }, '15 stars'],
  [{ payType: 1, tipStatus: 5, coin: 5, discountCoin: 5 }, '0.05mrl.215034792150962176'],
  [{ isFree: true, coin: 2000, discountCoin: 0 }, 'mrl.105123|20 stars'],
  [{ tipStatus: 3, coin: 2000, discountCoin: 100, cardName: 'Gold' }, 'mrl.204707|Gold'],
  [{ tipStatus: 6, coin: 100, discountCoin: 100 }, '1 stars'],
])('a price of %o reads %s', (props, text) => {
  const parts = mount(FeeInfo, { props }).findAll('b, s, small')
  expect(parts.map((part) => part.text()).join('|')).toBe(text)
})

test('two taps make one order; the next one waits until the first has gone out', async () => {
  let answer = () => undefined as void
  // Stays pending until answer() is called, which holds the first order open as a slow server
  // would.
  payOrder.mockReturnValue(new Promise<void>((resolve) => (answer = resolve)))
  const button = mount(FeeButton, { props: { priceInfo: info({ tips: [coins] }), buttonType: 'subject' } })
  // Zero milliseconds are enough for pending promises to settle while timers are fake.
  const tap = async () => {
    await button.get('button').trigger('click')
    await vi.advanceTimersByTimeAsync(0)
  }
  await tap()
  await tap()
  // After three seconds the first order is still open: a lock that ended by time alone would let
  // the next tap through.
  await vi.advanceTimersByTimeAsync(3000)
  await tap()
  expect(payOrder).toHaveBeenCalledTimes(1)
  expect(payOrder.mock.lastCall![0]).toMatchObject({ goodsId: '7', goodsType: 3, payType: 1 })
  answer()
  await vi.advanceTimersByTimeAsync(0)
  await tap()
  expect(payOrder).toHaveBeenCalledTimes(2)
})

test('a card leads to the cards; what is not sold now takes no tap', async () => {
  const button = mount(FeeButton, { props: { priceInfo: info({ tips: [card] }), buttonType: 'studyMap' } })
  await button.get('button').trigger('click')
  expect(openPage).toHaveBeenCalledWith({ path: '/knowledge-pay/vip-card/7/1', query: { goodsType: 3 } })
  // tipStatus 6 is NOT_SOLD; the offer itself is the one that could be bought in the test above.
  await button.setProps({ priceInfo: info({ tips: [coins], tipStatus: 6 }) })
  expect(button.get('button').attributes('disabled')).toBeDefined()
})

test('without the agreement nothing is sent, and closing the dialog takes no other button’s agreement away', async () => {
  const heard = vi.fn()
  const end = bus.on('isAgreePayment', heard)
  const modal = mount(FeeModal, {
    props: { priceInfo: info({ tips: [coins, money] }), buttonType: 'course' },
    attachTo: document.body,
    global: { stubs: { transition: false } },
  })
  const dialog = document.querySelector('.fee-modal')!
  const buttons = [...dialog.querySelectorAll<HTMLButtonElement>('.ui-button')]
  expect(buttons.map((one) => one.textContent?.trim())).toEqual(['15 stars购买', '19.9元购买', '暂不购买'])
  // The agreement is ticked at the start: this click takes it away, the next one gives it back.
  dialog.querySelector<HTMLInputElement>('input')!.click()
  buttons[1]!.click()
  await flushPromises()
  expect(payOrder).not.toHaveBeenCalled()
  dialog.querySelector<HTMLInputElement>('input')!.click()
  buttons[1]!.click()
  await flushPromises()
  expect(payOrder.mock.lastCall![0]).toMatchObject({ goodsNum: 1, payType: 2 })
  // Unticked once more before closing; the last word on the bus must still be that the agreement
  // stands.
  dialog.querySelector<HTMLInputElement>('input')!.click()
  modal.unmount()
  expect(heard.mock.lastCall).toEqual([true])
  end()
})
