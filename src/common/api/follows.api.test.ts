/*
 * Checks how `cancelAttentionApi` reports a result of 0 after a try that got no answer.
 */
import { expect, test, vi } from 'vitest'
import { setTransport } from '@/common/request/http'
import { cancelAttentionApi } from './follows.api'

test('a follow whose end got no answer ends at the second tap, though the service has nothing left to end', async () => {
  const answer = { status: 200, body: { result: 0 } }
  setTransport(vi.fn().mockRejectedValueOnce(new TypeError('Failed to fetch')).mockResolvedValue(answer))
  await expect(cancelAttentionApi('7')).rejects.toMatchObject({ status: 0 })
  // The service says 0 here and for 8; only 7 had a lost try before.
  expect(await cancelAttentionApi('7')).toEqual({ result: 1 })
  expect(await cancelAttentionApi('8')).toEqual({ result: 0 })
})
