/*
 * Checks the refusal text with archives told apart: only the ending of the name counts, in
 * capitals or not, so rar.zip is no rar.
 */
import { expect, test } from 'vitest'
import { closedFileText } from './openAttachment'

test.each([
  [4, 'plan.RAR', 'mrl.202421'],
  [4, 'library.zip', 'mrl.202422'],
  [4, 'rar.zip', 'mrl.202422'],
  [10, 'a.rar', 'mrl.202416'],
  [1, 'rar.pdf', ''],
] as const)('a file of kind %i called %s', (attachmentType, name, text) => {
  expect(closedFileText({ attachmentType, name }, true)).toBe(text)
})
