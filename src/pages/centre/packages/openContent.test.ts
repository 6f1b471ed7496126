/*
 * Checks that rar and ZIP names are closed, but `.pdf.rar` is not.
 */
import { expect, test } from 'vitest'
import { whyClosed } from './openContent'

test.each([
  ['图纸.pdf.rar', undefined],
  ['图纸.rar', 'mrl.202421'],
  ['图纸.ZIP', 'mrl.202422'],
  ['说明', undefined],
])('%s: closed? %s', (name, why) => expect(whyClosed(name)).toBe(why))
