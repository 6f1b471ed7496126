/*
 * Checks how names break into at most two lines. With a room of 5.3, thirteen Chinese letters fill
 * 5 and 5, and the second line gives up one for the dots.
 */
import { expect, test } from 'vitest'
import { linesOf } from './radar'

test.each([
  ['安全意识', ['安全意识']],
  ['现场问题处理能力', ['现场问题', '处理能力']],
  ['现场问题快速处理与复盘能力', ['现场问题快', '速处理与…']],
  ['Quality awareness', ['Quality', 'awareness']],
  ['Problem solving on site', ['Problem', 'solving…']],
  ['Internationalisation', ['Internat…']],
  ['', ['']],
])('%s', (name, lines) => expect(linesOf(name, 5.3)).toEqual(lines))
