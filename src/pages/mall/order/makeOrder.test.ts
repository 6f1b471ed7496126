/*
 * Tests how an order is judged, how it becomes a request, and how the chosen address keeps up with
 * the member's list. The first two are plain functions fed by order(). The address tests go
 * through the store with http.get replaced, so they also cover getAddressList and findAddress.
 */
import { mount } from '@vue/test-utils'
import { expect, test, vi } from 'vitest'
import { http } from '@/common/request/http'
import { DELIVERY, type OrderInfo, PICKUP, useIntegralMallStore } from '../shared/mall.store'
import { useChosenAddress } from '../shared/useChosenAddress'
import { lackFor, makeOrder, mistakeIn } from './makeOrder'

const address = { id: '5', recipient: '林夏', recipientNumber: '1', recipientAddress: 'x', postcode: '2', isDefault: 1 }
/**
 * A valid delivery of two pieces; a test passes only the fields in which it differs.
 */
const order = (more: Partial<OrderInfo> = {}): OrderInfo => ({
  goodsId: '7',
  curSelAddress: address,
  goodsNum: 2,
  goodsNotes: '',
  distributionMode: DELIVERY,
  selPickupArea: '',
  selPickupPoint: '',
  ...more,
})

// Where several things are wrong, the last row in makeOrder wins: with 199 points for 200 and 1
// piece for 2, the pieces are reported. A mistake in the order hides any lack, so the emoji case
// never gets to its balance of 0.
test.each([
  ['all is right', {}, {}, ''],
  ['neither area nor point', { distributionMode: PICKUP }, {}, 'mrl.104956'],
  ['an area without a point', { distributionMode: PICKUP, selPickupArea: '东' }, {}, 'mrl.104957'],
  ['no address and an emoji', { curSelAddress: null, goodsNotes: '😀' }, { balance: 0 }, 'mrl.1065564'],
  ['half a piece', { goodsNum: '1.5' }, {}, 'mrl.105008'],
  ['nothing typed', { goodsNum: '' }, {}, 'mrl.105008'],
  ['too few points and pieces', {}, { balance: 199, inventory: 1 }, 'mrl.104988'],
  ['too few points', {}, { balance: 199 }, 'mrl.104987'],
])('an order is judged before it is sent: %s', (_, fields, means, key) => {
  const own = order(fields)
  expect(mistakeIn(own) || lackFor(own, { balance: 200, price: 100, inventory: 2, ...means })).toBe(key)
})

test('a parcel goes to the point of the chosen area, or to the address and nowhere else', () => {
  // Both stations have the same point name, so a search by point alone would find id 0 instead of
  // 1.
  const stations = ['东', '西'].map((area, n) => ({ id: String(n), area, pickUpPoint: '一号门' }))
  const collected = makeOrder(
    order({ distributionMode: PICKUP, selPickupArea: '西', selPickupPoint: '一号门' }),
    stations,
  )
  expect(collected).toMatchObject({ expressType: 2, pickUpId: '1' })
  expect(collected).not.toHaveProperty('recipientAddress')
  expect(makeOrder(order(), stations)).toMatchObject({ expressType: 1, pickUpId: '', addressId: '5', postCode: '2' })
})

test('a chosen address that was changed since is where the parcel goes', async () => {
  const mall = useIntegralMallStore()
  mall.SET_ORDER_INFO_ADDRESS(address)
  vi.spyOn(http, 'get').mockResolvedValue([{ ...address, recipientAddress: 'y' }] as never)
  await mall.getAddressList()
  expect(makeOrder(mall.orderInfo, [])).toMatchObject({ addressId: '5', recipientAddress: 'y' })
})

test('a list of addresses that comes late changes nothing that was chosen meanwhile', async () => {
  const mall = useIntegralMallStore()
  // findAddress returns at once when an address is chosen, so the test has to start without one.
  mall.SET_ORDER_INFO_ADDRESS(null)
  vi.spyOn(http, 'get').mockResolvedValue([address, { ...address, id: '6', isDefault: 0 }] as never)
  let finding: Promise<void> | undefined
  // useChosenAddress registers activation hooks and so needs a component's setup. Mounting runs
  // findAddress up to its wait for the list, which puts the choice below between request and
  // answer. Without the second check in findAddress, default address 5 would replace 6.
  mount({ setup: () => ((finding = useChosenAddress().findAddress()), () => null) })
  mall.SET_ORDER_INFO_ADDRESS({ ...address, id: '6' })
  await finding
  expect(mall.orderInfo.curSelAddress?.id).toBe('6')
})
