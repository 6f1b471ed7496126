/*
 * Checks how marks and entities in a name become plain text, and which field gives the shown name.
 */
import { expect, test } from 'vitest'
import { cleanName, shownName } from './resources'

test('names are read as text', () => {
  expect(cleanName('<b>安全</b>||\n生产&NBSP;&lt;一&gt;')).toBe('安全生产<一>')
  const found = { id: '1', name: '<i>何明远</i>', nameArabic: 'x', author: '何' }
  // Kind 10 shows its author, kind 1 its nameArabic.
  expect([10, 1].map((resourceType) => shownName({ ...found, resourceType }))).toEqual(['何', 'x'])
  expect(shownName({ id: '1', resourceType: 10, name: '<i>何明远</i>' })).toBe('何明远')
})
