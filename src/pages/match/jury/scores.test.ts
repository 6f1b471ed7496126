/*
 * Checks how typed scores are cleaned and sent, and how a score table is answered, added up and
 * filled again from kept answers.
 */
import { expect, test } from 'vitest'
import { inHundredths, readScore } from './readScore'
import { answersIn, choose, fill, firstOpen, totalOf, write, type Dimension } from './scoreTable'

// '1e2' loses its letter and becomes 12, which the maximum lowers to 10. '8..5.5' keeps 8 and the
// first digit of the rest, 55. '99.95' is cut, not rounded.
test.each([
  ['12', 10, '10'],
  ['9.87', 10, '9.8'],
  ['1e1', 10, '10'],
  ['1e2', 10, '10'],
  ['abc', 10, ''],
  ['0.', 10, '0.'],
  ['05', 10, '5'],
  ['.5', 10, '5'],
  ['8..5.5', 10, '8.5'],
  ['150', 100, '100'],
  ['99.95', 100, '99.9'],
] as const)('%s of at most %i is taken as "%s"', (typed, max, taken) => expect(readScore(typed, max)).toBe(taken))
test('scores leave in hundredths', () =>
  expect(['8.5', '99.9', '0.', '0.3'].map(inHundredths)).toEqual([850, 9990, 0, 30]))

test('every choice is a must, also below a question; an opinion that was emptied is none', () => {
  const questionAttrs = [{ name: 'a', value: 'A', score: 2000 }]
  const single = { id: '1', type: 1, content: '', questionAttrs }
  const sub = { id: '3', type: 1, content: '', questionAttrs }
  const opinion = { id: '4', type: 5, content: '' }
  const table: Dimension[] = [{ id: 'd', questions: [single, { id: '2', type: 9, content: '', subs: [sub] }, opinion] }]
  choose(single, questionAttrs[0]!)
  expect(firstOpen(table)).toBe(sub)
  choose(sub, questionAttrs[0]!)
  write(opinion, 'Good')
  write(opinion, '')
  expect([firstOpen(table), totalOf(table)]).toEqual([undefined, 4000])
  expect(answersIn(table).map(({ id }) => id)).toEqual(['1', '3'])

  // Kept on the phone, and found again; what the table no longer offers is chosen anew.
  const later = structuredClone(table)
  // Deleting `choose` is enough, as `answersIn` doesn't look at the score. Item 3 stays out
  // afterwards because 'gone' matches no option.
  for (const item of [later[0]!.questions[0]!, later[0]!.questions[1]!.subs![0]!]) delete item.choose
  fill(later, [
    { id: '1', choose: 'a' },
    { id: '3', choose: 'gone' },
    { id: '4', choose: 'Good' },
  ])
  expect(answersIn(later).map(({ id }) => id)).toEqual(['1', '4'])
})
