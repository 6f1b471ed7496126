import { expect, test } from 'vitest'
import { pictureFault } from './pictureFault'

const picture = (size: number, name = 'a.png', type = 'image/png') => ({ size, name, type }) as File
const MEGABYTE = 1024 * 1024

test.each<[string, File, fault: RegExp | undefined]>([
  ['as large as may be', picture(MEGABYTE), undefined],
  ['a byte more', picture(MEGABYTE + 1), /1MB/],
  ['a long name', picture(1, 'x'.repeat(201)), /200/],
  ['just short enough', picture(1, 'x'.repeat(200)), undefined],
  ['another kind', picture(1, 'a.gif', 'image/gif'), /jpg,jpeg,png/],
])('%s', (_, file, fault) => {
  const told = pictureFault(file, { limitFileSize: 1 })
  if (fault) expect(told).toMatch(fault)
  else expect(told).toBeUndefined()
})
