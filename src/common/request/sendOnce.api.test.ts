/*
 * Checks when `sendOnce` repeats the `requestId` it puts into the body and when it makes a new
 * one. The transport set by `serve` notes the mark of each request in `marks`, then loses the
 * request or answers with the given status; the tests compare marks by position.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { forgetMember } from '../identity/forget'
import { root } from '../root'
import { setTransport } from './http'
import { sendOnce } from './sendOnce.api'

// Marks without an answer are kept in local storage and would reach into the next test.
beforeEach(() => localStorage.clear())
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
  // Failures are swallowed, because here the mark counts and not the outcome.
  serve(status)
  await sendOnce('api/v1/comments', { said }).catch(() => undefined)
}

test.each([
  ['an answer that got lost', LOST, true],
  ['a fault of the service', 500, true],
  ['a busy service', 429, true],
  ['a refusal', 422, false],
  ['success', 200, false],
])('what is sent again after %s bears the same mark: %#', async (_what, status, isSame) => {
  marks.length = 0
  await post(status)
  // Another text in between must get its own mark without disturbing the first.
  await post(LOST, 'other')
  await post(200)
  expect([marks[0] === marks[2], marks[0] === marks[1]]).toEqual([isSame, false])
})

test('what a form makes is one thing until an answer has come, whatever was changed in it meanwhile', async () => {
  const form = {}
  const send = async (status: number, said: string) => {
    serve(status)
    // The same `form` object ties the tries together although their texts differ.
    await sendOnce('api/v1/notices', { said }, undefined, form).catch(() => undefined)
  }
  marks.length = 0
  await send(LOST, 'Frday')
  await send(422, 'Friday!!')
  await send(200, 'Friday')
  await send(200, 'Frday')
  const [first, refused, mended, next] = marks
  // Even the 422 keeps the mark here, unlike without a form; the 200 ends it, so the fourth send
  // starts anew.
  expect([refused, mended]).toEqual([first, first])
  expect(next).not.toBe(first)
})

test('the mark outlives a killed app for a day, under the member’s own name', async () => {
  vi.useFakeTimers({ toFake: ['Date'] })
  const as = (id: string) => (root.global.currentUser = { id } as typeof root.global.currentUser)
  marks.length = 0
  as('lin')
  await post(LOST)
  forgetMember()
  as('tang')
  await post(LOST)
  forgetMember()
  as('lin')
  await post(LOST)
  // 25 hours pass the limit of a day, so the last send gets a new mark.
  vi.advanceTimersByTime(25 * 3_600_000)
  await post(200)
  vi.useRealTimers()
  const [first, ofAnother, again, late] = marks
  expect(again).toBe(first)
  expect(new Set([first, ofAnother, late]).size).toBe(3)
  // Lin's entry went with the successful send; Tang's is still unanswered.
  expect(Object.keys(localStorage)).toEqual(['unanswered_tang'])
})
