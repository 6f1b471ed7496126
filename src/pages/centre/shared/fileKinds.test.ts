/*
 * Pins how a file's name alone decides its attachment and content types: case is ignored, and
 * without a dot nothing counts.
 */
import { expect, test } from 'vitest'
import { kindOfFile } from './fileKinds'

test.each([
  ['图纸.PDF', 1, 1],
  ['a.pdf.zip', 1, 1],
  ['doctor.jpg', 2, 2],
  ['车间平面图.webp', 2, 2],
  ['图纸.rar', 4, 10],
  ['doctor.rar', 4, 10],
  ['早会.mp3', 5, 3],
  ['导览.mp4', 6, 4],
  ['手册.epub', 7, 5],
  ['zip', 10, 10],
])('%s is an attachment of type %i with content %i', (name, attachmentType, contentType) =>
  expect(kindOfFile(name)).toEqual({ attachmentType, contentType }),
)
