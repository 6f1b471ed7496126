/*
 * Checks against a stubbed request how marks are batched, remembered and forgotten.
 */
import { expect, test, vi } from 'vitest'
import { clearAiMarker, getAiMarker } from './aiMarks'
import * as api from './aiMarks.api'

test('rows that ask in one moment share a request, and each is asked about once until the marks are cleared', async () => {
  const asked = vi.spyOn(api, 'findMarked').mockImplementation(async (kind) => (kind === 2 ? ['1'] : []))
  const rows = () => Promise.all([getAiMarker(2, '1'), getAiMarker(2, '2'), getAiMarker(4, '1'), getAiMarker(2, '1')])
  expect(await rows()).toEqual([true, false, false, true])
  await rows()
  expect(asked.mock.calls).toEqual([
    [2, ['1', '2']],
    [4, ['1']],
  ])
  await clearAiMarker()
  // A failed answer is dropped from the remembered ones, so the next ask goes out anew instead of
  // failing for good.
  asked.mockRejectedValueOnce(new Error('lost'))
  await expect(getAiMarker(2, '1')).rejects.toThrow('lost')
  expect(await getAiMarker(2, '1')).toBe(true)
})
