/*
 * Calls reportBy with a send that resolves or rejects and checks whether the dialog closes, plus
 * the toast and the closed indicator that come either way.
 */
import { expect, test, vi } from 'vitest'
import { reportBy } from './reportBy'

test.each([
  ['that arrived', undefined, true],
  ['that is refused for a known reason', { status: 422, body: { errorCode: 90124 } }, true],
  ['that got lost', { status: 0 }, false],
  ['that the service stumbled over', { status: 500, body: {} }, false],
])('a report %s closes the dialog: %j, %s', async (_what, failure, closes) => {
  const [close, Indicator] = [vi.fn(), { close: vi.fn() }]
  const send = vi.fn(() => (failure ? Promise.reject(failure) : Promise.resolve()))
  await reportBy(send, close)({ businessId: '7', businessType: 3, type: '1', accuseNote: 'rude', Indicator })
  expect(send).toHaveBeenCalledWith({ businessId: '7', businessType: 3, type: '1', accuseNote: 'rude' })
  // Number(closes) turns true into one expected call of close and false into none; the indicator
  // is closed once in both cases.
  expect([close.mock.calls.length, Indicator.close.mock.calls.length]).toEqual([Number(closes), 1])
  expect(document.querySelector('.ui-toast')?.textContent).toBeTruthy()
})
