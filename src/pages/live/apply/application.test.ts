/*
 * Tests the form's logic with the requests and messages mocked and the clock faked, so minutes of
 * waiting pass at once. begin runs useApplication in an effect scope of its own, whose stop stands
 * for leaving the form.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { effectScope } from 'vue'
import { showFailure, toast } from '@/common/feedback/feedback'
import { useSysStore } from '@/common/stores/sys/sys.store'
import { useLiveStore } from '../shared/settings.store'
import { applyForLive, isSuccess } from './apply.api'
import { blankResolve, emptyApplication, processInitForm } from './application'
import { errorResolve, useApplication } from './useApplication'

vi.mock('./apply.api', () => ({ applyForLive: vi.fn(), isSuccess: vi.fn() }))
vi.mock('@/common/feedback/feedback', () => ({ toast: vi.fn(), showFailure: vi.fn() }))

beforeEach(() => {
  vi.useFakeTimers()
  vi.clearAllMocks()
  vi.mocked(applyForLive).mockResolvedValue({ id: '7' })
  // The approval test switches approvalStatus on; without the reset it would carry over into later
  // tests.
  useLiveStore().$reset()
})
afterEach(() => vi.useRealTimers())

const begin = () => {
  const scope = effectScope()
  return { scope, form: scope.run(() => useApplication({}))! }
}

test('without approval it waits for the room; after two minutes the next try asks for the same live', async () => {
  vi.mocked(isSuccess).mockResolvedValue(false)
  const { form } = begin()
  const first = form.apply({})
  await vi.advanceTimersByTimeAsync(115_000)
  // The counts fit one question at once and another every five seconds: 0, 5, … 115 makes 24. At
  // 120 seconds it gives up with a single message.
  expect([vi.mocked(isSuccess).mock.calls.length, vi.mocked(toast).mock.calls.length]).toEqual([24, 0])
  await vi.advanceTimersByTimeAsync(5000)
  expect(await first).toBeUndefined()
  expect([vi.mocked(toast).mock.calls.length, useSysStore().loading]).toEqual([1, false])

  // One failed question doesn't end the waiting. The id from the first try is kept, which is why
  // applyForLive is still at one call below.
  vi.mocked(isSuccess).mockRejectedValueOnce({ status: 0 }).mockResolvedValue(true)
  const second = form.apply({})
  await vi.advanceTimersByTimeAsync(5000)
  expect(await second).toBe('7')
  expect(applyForLive).toHaveBeenCalledTimes(1)
})

test('whoever leaves the form hears no more of it', async () => {
  vi.mocked(isSuccess).mockResolvedValue(false)
  const { scope, form } = begin()
  const waiting = form.apply({})
  await vi.advanceTimersByTimeAsync(6000)
  scope.stop()
  await vi.advanceTimersByTimeAsync(200_000)
  // The promise has to settle even after the stop, or whoever awaits it would hang.
  expect(await waiting).toBeUndefined()
  expect([vi.mocked(isSuccess).mock.calls.length, vi.mocked(toast).mock.calls.length]).toEqual([2, 0])
})

test('with approval it is done once it was sent; a refused one can be sent again', async () => {
  useLiveStore().approvalStatus = true
  vi.mocked(applyForLive).mockRejectedValueOnce({ status: 500 })
  const { form } = begin()
  // The array awaits its parts in order, so the second try starts after the first was refused.
  // With approval the room is not asked for at all.
  expect([await form.apply({}), await form.apply({})]).toEqual([undefined, '7'])
  expect([vi.mocked(toast).mock.calls.length, vi.mocked(isSuccess).mock.calls.length]).toEqual([1, 0])
})

test('what is sent, and what comes back into the form', () => {
  // Empty texts and nulls drop out; planNumber stays because 0 is an answer.
  expect(blankResolve({ ...emptyApplication(), planNumber: 0 })).toEqual({
    shareScope: 1,
    liveMode: 1,
    estimateDuration: 60,
    planNumber: 0,
  })
  const record = {
    id: '1',
    subject: 'A',
    shareScope: 2,
    vhallExtendInfo: { liveMode: 3 },
    desc: 'web',
    genseeDesc: 'phone',
  }
  expect(processInitForm(record, 3)).toMatchObject({ subject: 'A', shareScope: 2, liveMode: 3, desc: 'web' })
  // For any supplier but the web one, the record's liveMode of 3 is ignored and the description
  // comes from genseeDesc.
  expect(processInitForm(record, 2)).toMatchObject({ liveMode: 1, desc: 'phone' })
})

test('refused or signed out the member hears why', () => {
  // 401 and 422 are passed to showFailure as they are; 500 gets the form's own message.
  for (const status of [401, 422, 500]) errorResolve({ status })
  expect([vi.mocked(showFailure).mock.calls, vi.mocked(toast).mock.calls]).toEqual([
    [[{ status: 401 }], [{ status: 422 }]],
    [['mrl.104325']],
  ])
})
