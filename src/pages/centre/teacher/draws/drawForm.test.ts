/*
 * Checks the rules of the lottery form on plain data: what is locked in which state, which fault
 * is reported, what is sent and how a server's record fills the form. `draw` gives a form that is
 * valid at `NOW`, and a case overrides just the fields that it is about. The expected faults are
 * text keys, so `t` has to give back the key itself here.
 */
import { expect, test } from 'vitest'
import { drawBody, drawFault, drawLocks, emptyDraw, fromRecord, type DrawForm } from './drawForm'

/**
 * The functions take the time as an argument, so no clock has to be faked.
 */
const NOW = 1_000_000
/**
 * Runs from 999990 to 1000010, so it is under way at `NOW`. The blanks around the name are there
 * for `drawBody` to trim.
 */
const draw = (fields: Partial<DrawForm> = {}): DrawForm => ({
  ...emptyDraw(),
  businessId: 'old',
  name: ' 抽奖 ',
  beginTime: NOW - 10,
  endTime: NOW + 10,
  prizes: [{ name: '杯子', awardsName: '一等奖', prizeTotalNum: 3, imgId: '', imgPath: '' }],
  ...fields,
})

test.each([
  ['a draft', 0, {}, { prizes: false, begin: false, end: false }],
  ['published, to come', 1, { beginTime: NOW + 5 }, { prizes: true, begin: false, end: false }],
  ['running', 1, {}, { prizes: true, begin: true, end: false }],
  ['over', 1, { endTime: NOW - 1 }, { prizes: true, begin: true, end: true }],
])('%s holds still what others count on', (_, status, fields, locks) =>
  expect(drawLocks(status, draw(fields), NOW)).toEqual(locks),
)

const prize = draw().prizes[0]!
// Two cases sit right on a boundary: an end at `NOW` already counts as past, and a beginning at
// `NOW + 10` equals the end and leaves no time between.
test.each<[string, Partial<DrawForm>]>([
  ['mrl.102533', { businessId: '' }],
  ['mrl.102514', { name: ' ' }],
  ['mrl.102534', { beginTime: null }],
  ['mrl.102536', { endTime: NOW }],
  ['mrl.102537', { beginTime: NOW + 10 }],
  ['mrl.teacher.noPrize', { prizes: [] }],
  ['mrl.teacher.prizeCount', { prizes: [{ ...prize, prizeTotalNum: null }] }],
  ['mrl.teacher.prizeCount', { prizes: [{ ...prize, prizeTotalNum: NaN }] }],
  ['', {}],
])('%s', (fault, fields) => expect(drawFault(draw(fields), NOW)).toBe(fault))

test('what is over can still be put right', () => expect(drawFault(draw({ endTime: NOW - 1 }), NOW, true)).toBe(''))

test('a lottery that moves to another class names both, a new one only its own', () => {
  expect(drawBody(draw({ id: '7', businessId: 'new' }), '二班', 'old')).toMatchObject({
    id: '7',
    businessId: 'old',
    newBusinessId: 'new',
    name: '抽奖',
    prizeListJson: JSON.stringify([{ ...prize, type: 1 }]),
  })
  const fresh = drawBody(draw(), '一班', '')
  expect(fresh).toMatchObject({ businessId: 'old' })
  // `toMatchObject` lets further keys pass, so their absence has to be asked for separately.
  expect(fresh).not.toHaveProperty('id')
  expect(fresh).not.toHaveProperty('newBusinessId')
})

test('what the server leaves out has a place in the form', () =>
  expect(fromRecord({ name: 'a', beginTime: 1, endTime: 2, isLotteryAgain: 1, prizes: [{}] })).toMatchObject({
    isLotteryAgain: '1',
    prizes: [{ name: '', prizeTotalNum: 0, isGetData: true }],
  }))
