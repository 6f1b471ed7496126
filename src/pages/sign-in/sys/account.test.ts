/*
 * Checks that callers of getPswUpdateWindow share a question that is still running, and that a
 * later call asks again.
 */
import { expect, test, vi } from 'vitest'
import { alertBox } from '@/common/feedback/feedback'
import { openPage } from '@/common/navigation/navigation'
import { setTransport } from '@/common/request/http'
import { getPswUpdateWindow } from './account'

vi.mock('@/common/feedback/feedback', () => ({ alertBox: vi.fn(async () => undefined) }))
vi.mock('@/common/navigation/navigation', () => ({ openPage: vi.fn(async () => undefined) }))

test('two who ask at once bring one notice; whoever keeps the password hears of it again', async () => {
  setTransport(async () => ({ status: 200, body: JSON.stringify({ needUpdate: true }) }))
  // The second call comes before the first can settle, so both get the same promise.
  await Promise.all([getPswUpdateWindow(), getPswUpdateWindow()])
  expect(alertBox).toHaveBeenCalledTimes(1)
  // The finished question has been forgotten, so this one sends a request of its own.
  await getPswUpdateWindow()
  expect(alertBox).toHaveBeenCalledTimes(2)
  expect(openPage).toHaveBeenLastCalledWith({ name: 'resetPass' })
})
