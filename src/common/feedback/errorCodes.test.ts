/*
 * Pins which words errorMessage picks from code, status and server message, and how the code
 * classes treat numbers, text and missing values.
 */
import { expect, test } from 'vitest'
import { hasCode, isAuthCode, isEmptyCode, isHasFaceCode, isIgnoreCode } from '../request/codeClasses'
import { errorCodeStrings, errorMessage } from './errorCodes'

/**
 * The default is 422 because errorMessage passes on the server's own message at that status alone.
 */
const failure = (body: object, status = 422) => ({ status, body, data: body })

test('tells the member what the table, else the server, else anybody knows', () => {
  expect(errorMessage(failure({ errorCode: 90123 }))).toBe('企业不存在')
  expect(errorMessage(failure({ errorCode: '90123', message: 'no such company' }))).toBe('企业不存在')
  expect(errorMessage(failure({ errorCode: 5, message: '名称重复' }))).toBe('名称重复')
  expect(errorMessage(failure({ errorCode: 40205 }))).toBe('您没有权限')
  expect(errorMessage(failure({ errorCode: 30126 }))).toBe('该内容不存在或已被删除')
  // At 500 the server's words are left out, so the general text for code 3 comes instead.
  expect(errorMessage(failure({ message: 'Internal Server Error' }, 500))).toBe('操作失败，请稍后重试')
  expect(errorMessage(failure({}, 0))).toBe('网络连接失败，请检查网络后重试')
  expect(errorMessage(failure({}, 413))).toBe('文件过大，请缩小后重试')
  // The first two carry no status, so this counts on root reporting a network; without one, status
  // 0 would choose the text. "toString" finds nothing because the table has no prototype.
  expect(
    [undefined, new TypeError('x'), failure({ errorCode: 'toString' })].map((other) => errorMessage(other)),
  ).toEqual(Array(3).fill('操作失败，请稍后重试'))
  expect(errorCodeStrings[4711]).toBeUndefined()
})

test('a code belongs to a class as number and as text, but never by its first digits', () => {
  expect([isAuthCode('40205'), isAuthCode(40205), isAuthCode('402'), isAuthCode('')]).toEqual([
    true,
    true,
    false,
    false,
  ])
  // Here 100 is ignored only as a number.
  expect([
    isIgnoreCode(100),
    isIgnoreCode('100'),
    isEmptyCode(100),
    isIgnoreCode(130005),
    isHasFaceCode('130005'),
  ]).toEqual([true, false, false, true, true])
  expect([hasCode(86012), hasCode(undefined), hasCode(null)]).toEqual([true, false, false])
})
