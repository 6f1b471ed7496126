/*
 * Runs `askForCode` against a mocked dispatcher and fake time. A minute without an answer settles
 * nothing; the three seconds start with the touch that shows the member is back, and then the
 * result is undefined.
 */
import { expect, test, vi } from 'vitest'
import { dispatch } from '@/common/dispatch'
import { askForCode } from './messengers'

vi.mock('@/common/dispatch', () => ({ dispatch: vi.fn() }))

test('who comes back without having agreed is waited for a moment; whoever agreed brings the code', async () => {
  vi.useFakeTimers()
  const told = vi.fn()
  const ask = async (answer: Promise<unknown>) => {
    vi.mocked(dispatch).mockReturnValueOnce(answer)
    told(await askForCode('loginWithWechat', {}))
  }
  // Not awaited, because it settles only when the timers below are moved on.
  void ask(new Promise(() => undefined))
  await vi.advanceTimersByTimeAsync(60_000)
  expect(told).not.toHaveBeenCalled()
  document.dispatchEvent(new Event('pointerdown'))
  await vi.advanceTimersByTimeAsync(2999)
  expect(told).not.toHaveBeenCalled()
  await vi.advanceTimersByTimeAsync(1)
  expect(told).toHaveBeenLastCalledWith(undefined)
  await ask(Promise.resolve({ code: 'c' }))
  expect(told).toHaveBeenLastCalledWith('c')
  vi.useRealTimers()
})
