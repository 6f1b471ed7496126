/*
 * Tries kindOfTask with listed codes, a code as text and unlisted ones.
 */
import { expect, test } from 'vitest'
import { kindOfTask } from './taskKinds'

test.each([
  [101, 1],
  [602, 18],
  [105, 16],
  ['203', 7],
  [17, 17],
  [999, 999],
])('the code %j is a task of kind %i', (code, kind) => expect(kindOfTask(code)).toBe(kind))
