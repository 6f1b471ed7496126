import { expect, test } from 'vitest'
import { closedText } from './qualificationFile'

test.each([
  [4, false, 'mrl.expert.notHere'],
  [10, true, 'mrl.expert.notInMessenger'],
  [7, true, 'mrl.expert.notInMessenger'],
  [7, false, ''],
  [2, true, ''],
])('an attachment of kind %i, in a messenger: %s', (kind, isInMessenger, text) =>
  expect(closedText(kind, isInMessenger)).toBe(text),
)
