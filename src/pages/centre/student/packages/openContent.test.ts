/*
 * Checks what fileKind makes of file names.
 */
import { expect, test } from 'vitest'
import { fileKind } from './openContent'

// The name doctor.rar starts with doc, yet only parts after a dot count.
test.each([
  ['装配图.PDF', { kind: 1 }],
  ['library.png', { kind: 2 }],
  ['早会.mp3', { kind: 5 }],
  ['图纸.pdf.rar', { kind: 1 }],
  ['图纸.rar', { closed: 'mrl.202421' }],
  ['图纸.zip', { closed: 'mrl.202422' }],
  ['doctor.rar', { closed: 'mrl.202421' }],
  ['说明', {}],
])('%s', (name, kind) => expect(fileKind(name)).toEqual(kind))
