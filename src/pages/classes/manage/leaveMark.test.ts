/*
 * Sends three decisions about leave over a transport that notes the `requestId` of each and then
 * fails.
 */
import { expect, test } from 'vitest'
import { setTransport } from '@/common/request/http'
import { setProfileLeaveState } from './manage.api'

test('whoever asks for leave again is answered again, though the first answer got lost', async () => {
  const marks: unknown[] = []
  setTransport(async ({ body }) => {
    marks.push((JSON.parse(String(body)) as { requestId: string }).requestId)
    throw new Error('lost')
  })
  const refusal = { leaveStatus: 3, isSend: 2, refuseContnet: 'no', sendContent: '', sendContentText: '' } as const
  // Only `asked` differs between the three calls.
  for (const asked of ['monday', 'monday', 'tuesday'])
    await setProfileLeaveState({ asked, id: '1', ...refusal }).catch(() => undefined)
  // Each mark becomes the place of its first equal: the second `monday` repeats mark 0, while
  // `tuesday` has one of its own.
  expect(marks.map((mark) => marks.indexOf(mark))).toEqual([0, 0, 2])
})
