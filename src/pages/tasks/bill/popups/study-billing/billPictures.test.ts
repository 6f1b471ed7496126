/*
 * Runs `picturesOf` over one bill per row and compares the cover, whether there is lettering, and
 * whether the title is plain. The lettering is tested only for being there, so a change of its SVG
 * breaks no row. Style and year come as numbers or as text, since both are converted first.
 */
import { expect, test } from 'vitest'
import { coverOf, picturesOf } from './billPictures'

test.each([
  ['fresh', { globalStyle: 1, billYear: '2024' }, coverOf(1), true, false],
  [
    'custom with a cover of its own',
    { globalStyle: 3, billYear: 2024, globalHomebg: 'own.png' },
    'own.png',
    false,
    false,
  ],
  ['custom without one looks fresh', { globalStyle: '3', billYear: 2024 }, coverOf(1), true, false],
  ['a book has its title in words', { globalStyle: 2, billYear: 2024 }, coverOf(2), false, true],
  ['the starry sky before its first year', { globalStyle: 4, billYear: 2023 }, coverOf(4), false, false],
  ['after the last year drawn', { globalStyle: 0, billYear: 2029 }, coverOf(0), false, false],
  ['an unknown style', { globalStyle: 7, billYear: 2024 }, '', false, true],
])('%s', (_, billing, cover, hasTitle, isPlain) => {
  const pictures = picturesOf(billing)
  expect([pictures.cover, Boolean(pictures.title), pictures.isPlain]).toEqual([cover, hasTitle, isPlain])
})
