/*
 * Checks how getGuessApi joins cards with the times of subjects, through a fake transport that
 * also counts the requests.
 */
import { afterEach, expect, test, vi } from 'vitest'
import { setTransport } from '@/common/request/http'
import { getGuessApi } from './courseStudy.api'

afterEach(() => setTransport())

// Columns: title, cards, status of the question for times, number of requests, expected times.
test.each([
  ['only courses: one question', [{ id: '1', businessType: 1 }], 200, 1, [undefined]],
  [
    'subjects get their time',
    [
      { id: '1', businessType: 1 },
      { id: '2', businessType: 2 },
    ],
    200,
    2,
    [undefined, 45],
  ],
  ['times that can’t be had leave the cards', [{ id: '2', businessType: 2 }], 500, 2, [undefined]],
])('what the member may like: %s', async (_, cards, status, questions, times) => {
  vi.spyOn(console, 'warn').mockImplementation(() => undefined)
  const asked = vi.fn()
  // Cards always arrive with 200; the status of the case applies to the second question alone.
  setTransport(async ({ url }) => {
    asked(url)
    return url.includes('recommend')
      ? { status: 200, body: cards }
      : { status, body: status === 200 ? [{ id: '2', courseTime: 45 }] : {} }
  })
  expect((await getGuessApi()).map(({ courseTime }) => courseTime)).toEqual(times)
  expect(asked).toHaveBeenCalledTimes(questions)
})
