/*
 * Tries the pay book through the functions it returns: ordering, paying, running out of time,
 * codes and recharging. Each test makes a book of its own from the one shared company, so orders,
 * coins and used codes don't carry over.
 */
import { expect, test } from 'vitest'
import { makeCompany } from './company'
import { EXPIRED, makePayBook, PAID } from './payBook'

const company = makeCompany()
/**
 * Not the first member, who starts with a card that already opens the drawing course.
 */
const buyer = company.members[3]!.id
const { english, drawing } = company.courses
const course = (id: string, more = {}) => ({ goodsId: id, goodsType: 2, ...more })

test('one order waits for each thing, whatever is sent again; the last way to pay counts', () => {
  const book = makePayBook(company)
  const first = book.order(buyer, course(english.id, { payType: 2, requestId: 'a' }))
  expect(book.order(buyer, course(english.id, { payType: 2, requestId: 'a' }))).toBe(first)
  // A new request id and another way to pay still lead to the same object; only its way and amount
  // change.
  expect(book.order(buyer, course(english.id, { payType: 1, requestId: 'b' }))).toBe(first)
  expect(first).toMatchObject({ payType: 1, amount: 19_900 })
  expect(book.order(company.members[4]!.id, course(english.id))).not.toBe(first)
})

test('what is paid is paid once, and belongs to nobody else', () => {
  const book = makePayBook(company)
  const before = book.balance(buyer)
  const order = book.order(buyer, course(drawing.id))
  expect(book.owns(buyer, drawing.id)).toBe(false)
  book.pay(order)
  book.pay(order)
  expect(book.balance(buyer)).toBe(before - 8800)
  expect(book.owns(buyer, drawing.id)).toBe(true)
  expect(book.owns(company.members[4]!.id, drawing.id)).toBe(false)
  expect(() => book.order(buyer, course(drawing.id))).toThrow('已购买')
})

test('an order that waited too long can’t be paid; without the coins nothing opens', () => {
  const book = makePayBook(company)
  const order = book.order(buyer, course(english.id, { payType: 2 }))
  // An hour back, well past the fifteen minutes an order waits.
  order.createTime -= 3_600_000
  expect(() => book.pay(order)).toThrow('已关闭')
  expect(book.stateOf(order)).toBe(EXPIRED)
  // Books away exactly what is there, which leaves zero.
  book.book(buyer, 18, -book.balance(buyer), ['清零', 'Reset'])
  const poor = book.order(buyer, course(english.id, { payType: 1 }))
  expect(() => book.pay(poor)).toThrow('余额不足')
  expect(poor.status).not.toBe(PAID)
})

test('a code works once, also when its first answer got lost', () => {
  const book = makePayBook(company)
  const before = book.balance(buyer)
  // Blanks and small letters don't matter, and the repeat with request id 'a' ends without a
  // second booking.
  book.redeem(buyer, ' star-2024 ', 'a')
  book.redeem(buyer, 'STAR-2024', 'a')
  expect(book.balance(buyer)).toBe(before + 5000)
  expect(() => book.redeem(buyer, 'STAR-2024', 'b')).toThrow('已使用')
})

test('coins are whole, and no way to a course', () => {
  const book = makePayBook(company)
  const coins = (goodsNum: number, goodsId = 'no_id') => book.order(buyer, { goodsId, goodsType: 0, goodsNum })
  expect(() => coins(1, english.id)).toThrow('已下架')
  const before = book.balance(buyer)
  // 19.99 is cut to 19 coins: they cost 19 × 100 / 10 = 190 and bring 1900 hundredths.
  const order = coins(19.99)
  book.pay(order)
  expect([order.amount, book.balance(buyer) - before]).toEqual([190, 1900])
})
