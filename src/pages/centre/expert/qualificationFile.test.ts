/*
 * Checks which attachments are refused, with which text, and which viewer opens a file.
 */
import { expect, test } from 'vitest'
import { closedText, viewerOf } from './qualificationFile'

test.each([
  [4, false, 'mrl.expert.notHere'],
  [10, true, 'mrl.expert.notInMessenger'],
  [7, true, 'mrl.expert.notInMessenger'],
  [7, false, ''],
  [2, true, ''],
])('an attachment of kind %i, in a messenger: %s', (kind, isInMessenger, text) =>
  expect(closedText(kind, isInMessenger)).toBe(text),
)

// The ending goes before the kind: a PDF told as 1 opens in 1, though `VIEWERS` has 5 for it.
// Without an ending, 2 leads to 1.
test.each([
  ['专家任职资格.pdf', 1, 1],
  ['讲解.mp3', 1, 5],
  ['任职资格', 2, 1],
  ['手册.epub', 7, 7],
])('%s, told as kind %i, opens in viewer %i', (name, kind, viewer) => expect(viewerOf(name, kind)).toBe(viewer))
