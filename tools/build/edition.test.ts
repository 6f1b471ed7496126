// @vitest-environment node
import { writeFileSync, mkdtempSync, rmSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { expect, onTestFinished, test, vi } from 'vitest'
import { readEdition } from './edition.mjs'

test('an edition with which nobody could sign in is refused when the app is built', () => {
  const folder = mkdtempSync(join(tmpdir(), 'edition-'))
  onTestFinished(() => rmSync(folder, { recursive: true }))
  const file = join(folder, 'edition.json')
  vi.stubEnv('APP_EDITION', file)
  // The file is read anew at each call, so one path serves all cases.
  const read = (text: string) => {
    writeFileSync(file, text)
    return readEdition()
  }
  // Sixteen characters is the shortest length allowed; the good edition also shows that
  // `ticketKey` may be absent.
  const key = 'k'.repeat(16)
  const good = { companyId: '7', mrlEdition: { key, multiBaseKey: key } }
  expect(read(JSON.stringify(good))).toEqual(good)
  // Broken JSON must be reported with the file's path.
  expect(() => read('{')).toThrow(file)
  // Without `mrlEdition` both keys are missing, and the first one checked is named.
  expect(() => read('{}')).toThrow('mrlEdition.key')
  expect(() => read(JSON.stringify({ mrlEdition: { key, multiBaseKey: 'short' } }))).toThrow('mrlEdition.multiBaseKey')
  expect(() => read(JSON.stringify({ mrlEdition: { key, multiBaseKey: key, ticketKey: 'short' } }))).toThrow(
    'mrlEdition.ticketKey',
  )
})
