import { readFileSync } from 'node:fs'
import { join } from 'node:path'
import { brotliCompressSync } from 'node:zlib'
import { firstFiles } from '~/tools/build/firstLinks.mjs'
import { expect, test } from '~/local/walk/walk'

const built = process.env.APP_BUILT

/** kB packed, with some room: the names of files alone move it by 0.1. What grows with the app belongs into files that no first page needs: see tools/build/chunks.mjs. */
const MOST = { entry: 70.8, '/login': 11.5, '/rank': 16.1, '/home': 33, '/study/course/detail': 56 }

test.skipIf(!built)('the first pages stay as small as they are, however much the app has', () => {
  const { entry, pages } = firstFiles(readFileSync(join(built!, 'index.html'), 'utf8'))
  const sizeOf = (files: readonly string[]) =>
    files.reduce((sum, file) => sum + brotliCompressSync(readFileSync(join(built!, file))).length / 1024, 0)
  const sizes = {
    entry: sizeOf(entry),
    ...Object.fromEntries(Object.entries(pages).map(([path, files]) => [path, sizeOf(files)])),
  }
  expect(
    Object.entries(MOST)
      .filter(([name, most]) => !(sizes[name as keyof typeof sizes] <= most))
      .map(([name]) => `${name}: ${sizes[name as keyof typeof sizes]} kB`),
  ).toEqual([])
})
