import { expect, test } from 'vitest'
import { forgetMember } from '../identity/forget'
import { setTransport } from './http'
import { sendOnce } from './sendOnce.api'

const LOST = 0
const marks: string[] = []
function serve(status: number): void {
  setTransport(async ({ body }) => {
    marks.push((JSON.parse(body as string) as { requestId: string }).requestId)
    if (status === LOST) throw new Error('lost')
    return { status, body: '{}' }
  })
}
async function post(status: number, said = 'well'): Promise<void> {
  serve(status)
  await sendOnce('api/v1/comments', { said }).catch(() => undefined)
}

test.each([
  ['an answer that got lost', LOST, true],
  ['a fault of the service', 500, true],
  ['a refusal', 422, false],
  ['success', 200, false],
])('what is sent again after %s bears the same mark: %#', async (_what, status, isSame) => {
  marks.length = 0
  await post(status)
  await post(LOST, 'other')
  await post(200)
  expect([marks[0] === marks[2], marks[0] === marks[1]]).toEqual([isSame, false])
})

test('the next member’s words have a mark of their own', async () => {
  marks.length = 0
  await post(LOST)
  forgetMember()
  await post(200)
  expect(marks[0]).not.toBe(marks[1])
})
