/*
 * Checks the pure helpers of the to-do list: which kinds its menu offers and in what order, how a
 * time span is worded, and how a title is cut at the searched text.
 */
import { beforeAll, expect, test } from 'vitest'
import { mergeLocaleMessage } from '@/common/i18n/i18n'
import { calcCountDown } from './countDown'
import { cutAtMatches } from './matches'
import { todoKinds } from './todoMenu'

const all = ['all', '0', '1', '9', '2', '5', '4', '3', '6', '7', '8', '10', '11', '12']
const option = (...values: number[]) => JSON.stringify(values.map((value) => ({ value })))

test.each([
  ['nothing said', {}, false, all],
  [
    'an address swaps the numbers of two pairs',
    { type: ['1', '4'], option: option(8, 9, 10, 11, 12) },
    true,
    ['all', '0', '5'],
  ],
  [
    'workflows are forced upon a menu only where the company has them',
    { type: '0', option: option(8, 9, 11, 12) },
    false,
    ['all', '1'],
  ],
  ['where it has them', { type: '0', option: option(8, 9, 11, 12) }, true, ['all', '1', '10']],
])('kinds: %s', (_, params, hasWorkflows, kinds) => expect(todoKinds(params, hasWorkflows)).toEqual(kinds))

// Short units keep the expected texts readable; they must be merged before `calcCountDown` looks
// them up.
beforeAll(() =>
  mergeLocaleMessage('zh_cn', {
    'mrl.course.minute': 'm',
    'mrl.common.property.unit.01': 'h',
    'mrl.common.property.110401': 'd',
  }),
)
/**
 * The rows test the edges: 3 minutes and 40 seconds round up to 4, and exactly an hour stays 60
 * minutes.
 */
const [MINUTE, HOUR, DAY] = [60, 3600, 86_400]
test.each([
  [DAY + 2 * HOUR + 3 * MINUTE + 40, '1 d 2 h 4 m'],
  [DAY + 5 * MINUTE, '1 d 5 m'],
  [3 * DAY, '3 d'],
  [20, '0 m'],
  [-5, '0 m'],
  [45, '1 m'],
  [60, '1 m'],
  [HOUR, '60 m'],
  [DAY, '24 h'],
])('%i seconds are %s', (seconds, text) => expect(calcCountDown(0, seconds * 1000)).toBe(text))

test.each([
  ['a.b and axb', 'a.b', ['<a.b>', ' and axb']],
  ['<img src=x onerror=hit()>', 'img', ['<', '<img>', ' src=x onerror=hit()>']],
  ['plain', '', ['plain']],
])('%s, searched for "%s"', (title, search, pieces) =>
  expect(cutAtMatches(title, search).map(({ text, isMatch }) => (isMatch ? `<${text}>` : text))).toEqual(pieces),
)
