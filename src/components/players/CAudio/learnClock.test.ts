/*
 * Runs four clocks in turn, each taking over the unfinished second of the one before.
 */
import { expect, test } from 'vitest'
import { makeLearnClock } from './learnClock'

test('a second that was begun in the picture is filled by the sound', () => {
  let now = 1000
  const hear = (milliseconds: number) => {
    const clock = makeLearnClock()
    clock.start(now)
    for (const end = now + milliseconds; now < end;) clock.tick((now += 200))
    clock.pause()
    return clock.seconds()
  }
  // Carrying 0, 400, 800 and 200 ms, they reach 1400, 1800, 2200 and 1000.
  expect([1400, 1400, 1400, 800].map(hear)).toEqual([1, 1, 2, 1])
})
