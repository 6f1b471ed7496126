/*
 * Pins down the edges of the level rules and of the count of questions that lapse while the member
 * is away.
 */
import { expect, test } from 'vitest'
import { countLapsed } from '../centre/countLapsed'
import { nextLevel, placeOf, readLevels } from './levels'

/**
 * Read as two again, two, one: at 100 the later of the equal pair is found.
 */
const levels = readLevels(
  JSON.stringify([
    { exp: '100', name: 'two' },
    { exp: 20, name: 'one' },
    { exp: 100, name: 'two again' },
  ]),
)
test.each([
  [19, undefined, 'one'],
  [20, 'one', 'two'],
  ['100', 'two again', undefined],
  [undefined, undefined, 'one'],
])('an experience of %s', (experience, level, next) => {
  const place = placeOf(levels, experience)
  expect([levels[place]?.name, nextLevel(levels, place)?.name]).toEqual([level, next])
})

test('a damaged rule sets no levels', () => expect([readLevels('{'), readLevels('{}')]).toEqual([[], []]))

// With 4 left, questions end at 4, 14 and 24 seconds.
test.each([
  [3, 4, 0],
  [4, 4, 1],
  [13, 4, 1],
  [24, 4, 3],
])('away for %i seconds with %i left of ten: %i questions', (away, left, count) =>
  expect(countLapsed(away, left, 10)).toBe(count),
)
