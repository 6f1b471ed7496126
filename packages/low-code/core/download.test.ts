/*
 * Checks the name read from a content-disposition header: the encoded form wins over the plain
 * one, a stray "%" stays, and no header gives an empty name.
 */
import { expect, test } from 'vitest'
import { nameOfFile } from './download'

test.each([
  ["attachment; filename*=UTF-8''%E5%8F%B0%E8%B4%A6.xlsx", '台账.xlsx'],
  ['attachment; filename="list.xlsx"; filename*=UTF-8\'\'%E5%8F%B0%E8%B4%A6.xlsx', '台账.xlsx'],
  ['attachment;fileName=%E5%8F%B0%E8%B4%A6.xlsx', '台账.xlsx'],
  ['attachment;fileName=100%.xlsx', '100%.xlsx'],
  [undefined, ''],
])('"%s" names a file', (disposition, name) => expect(nameOfFile(disposition)).toBe(name))
