/*
 * Checks how differing file records become one shape, and which file names are refused.
 */
import { expect, test } from 'vitest'
import { asAttachment, nameFault } from './attachedFiles'

test('a record of the phone and one of the store are read alike', () => {
  expect(asAttachment({ id: 7, fileName: 'A.PNG', size: '12' })).toMatchObject({
    id: '7',
    filename: 'A.PNG',
    extention: 'png',
    type: 2,
    size: 12,
  })
})

test('names that lists can hold', () => {
  // The ending counts towards the length: 96 + 4 is the full 100, 97 + 4 is one too many.
  const names = ['a.png', 'a,b.png', '[a].png', '.png', `${'a'.repeat(96)}.png`, `${'a'.repeat(97)}.png`]
  expect(names.map((name) => Boolean(nameFault(name)))).toEqual([false, true, true, true, false, true])
})
