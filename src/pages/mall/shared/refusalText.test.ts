/*
 * Checks when a refusal shows the service's words and when the page's own: a bare 422 without a
 * message falls back.
 */
import { expect, test } from 'vitest'
import { refusalText } from './refusalText'

test.each([
  [{ status: 422, body: { errorCode: 1234567 } }, 'own'],
  [{ status: 422, body: { errorCode: 1234567, message: '库存不足' } }, '库存不足'],
  [{ status: 0 }, 'own'],
  [{ status: 401, body: {} }, '登录信息已失效，请重新登录'],
])('%o: %s', (failure, text) => expect(refusalText(failure, 'own')).toBe(text))
