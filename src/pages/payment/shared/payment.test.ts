/*
 * Checks the rules for coin prices, typed counts, refunds, invoicing, card buttons, emoji and
 * covers. Most tests are tables of input and expected result, so a new case is one more row.
 * Messages are compared by their keys, not by translated words. The card test fills the sys store
 * with a currency rule before it asks for buttons.
 */
import { expect, test } from 'vitest'
import { useSysStore } from '@/common/stores/sys/sys.store'
import { cardButton } from '../cards/cardButton'
import { priceOf, readCount } from '../coins/coinPrice'
import { mayInvoice } from '../orders/orderStates'
import { hundredthsOf, refundFault } from '../orders/refundAmount'
import { getDefaultCover } from './covers'
import { filterEmoji } from './filterEmoji'
import type { StudyOrder } from './payment.types'

// Fractions of a hundredth are dropped: 2 coins at 3 are 66.67 and cost 66. The row with 29 guards
// against floating point, where 0.29 * 100 falls just short of 29.
test.each([
  [1, 10, 10],
  [2, 3, 66],
  [29, 100, 29],
  [11, 1.1, 1000],
  [5, 1000, 0],
])('%i coins at %f for a yuan cost %i hundredths', (count, rate, price) => expect(priceOf(count, rate)).toBe(price))

// Counts stop at a million and lose their fraction. A negative one becomes 1, yet 0.5 becomes 0;
// what is no number leaves the field empty.
test.each([
  ['1000001', 1_000_000],
  ['-3', 1],
  ['2.7', 2],
  ['0.5', 0],
  ['', ''],
  ['x', ''],
])('the field keeps of "%s" %s', (typed, kept) => expect(readCount(typed)).toBe(kept))

// The amount is in yuan, the most in hundredths: 20 is 2000 and exceeds 1990. Zero passes only for
// an order that cost nothing, and `false` means no fault.
test.each([
  [19.9, 1990, false],
  [20, 1990, 'mrl.103529 19.9'],
  [null, 1990, 'mrl.103528'],
  [0, 1990, 'mrl.payment.noAmount'],
  [-1, 1990, 'mrl.payment.noAmount'],
  [0, 0, false],
])('of an order for 19.9, %s back is said to be %s', (amount, most, fault) =>
  expect(refundFault(amount, most)).toBe(fault),
)
// 4.35 * 100 is slightly less than 435 in floating point, so cutting off instead of rounding would
// lose a hundredth.
test('amounts go out in whole hundredths', () => expect([19.9, 4.35, 1.15].map(hundredthsOf)).toEqual([1990, 435, 115]))

/**
 * This order may stand on an invoice, and each row below spoils that in one way. The leftover is
 * text here while the amount is a number, so the comparison has to cope with both.
 */
const order = { status: 2, invoiceFlag: 0, unitType: 2, amount: 1000, invoiceLeftoverAmount: '1000' }
test.each([
  [{}, true],
  [{ invoiceLeftoverAmount: 500 }, false],
  [{ unitType: 1 }, false],
  [{ amount: 0, invoiceLeftoverAmount: 0 }, false],
  [{ invoiceFlag: 1 }, false],
  [{ status: 3 }, false],
])('an order with %o on an invoice: %s', (more, may) =>
  expect(mayInvoice({ ...order, ...more } as unknown as StudyOrder)).toBe(may),
)

test('a card sells nothing before its package is known, nor when it is sold out, and says until when it runs', () => {
  // The value of a rule is JSON text, not an object.
  useSysStore().ruleConfigAll = { CURRENCY_RULE_CONFIG: { value: '{"currencyName":"stars"}' } }
  const currentPackage = { id: '1', payType: 1, discountCoin: 12_000, remainNum: 3 } as const
  expect(cardButton({ status: -1 }).isOpen).toBe(false)
  expect(cardButton({ status: -1, currentPackage }).isOpen).toBe(true)
  // No button is without a word, whatever the state.
  expect(cardButton({ status: 2, currentPackage })).toMatchObject({ isOpen: true, text: 'mrl.455658606470238208' })
  expect(cardButton({ status: 0 })).toEqual({ isOpen: false, text: 'mrl.455654653187723264', tip: '' })
  // Months count from 0 in `Date.UTC`, so this is the first of May. With `remainNum` at 0 the
  // running card can't be bought again.
  const sold = { status: 1, expiresTime: Date.UTC(2026, 4, 1, 4), currentPackage: { ...currentPackage, remainNum: 0 } }
  expect(cardButton(sold)).toEqual({ isOpen: false, text: 'mrl.455654463034757120', tip: 'mrl.455658499712618496' })
})

test('emoji go, all other signs stay', () => {
  // The 1 stays because no keycap sign follows it, while the # goes together with its own. The
  // bare ‼ stays too: it goes only when U+FE0F follows.
  expect(filterEmoji('好😀\uFE0F 1#\uFE0F\u20E3 a©b★c‼d—5')).toBe('好 1 abc‼d—5')
})

test('what has no picture of its own shows that of its kind; cards always do', () => {
  expect(getDefaultCover(1, 'own.png')).toMatch(/vip-card-new\.png$/)
  expect(getDefaultCover(3, 'default_3')).toMatch(/default_spceial\.jpg$/)
  // `default_4` is not among the names of default covers, so it is treated as the path of a real
  // picture.
  expect(getDefaultCover(2, 'default_4')).toMatch(/default_4$/)
})
