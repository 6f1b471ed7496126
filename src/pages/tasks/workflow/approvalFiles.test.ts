/*
 * Runs `approvalFiles` through `takeFiles`, which applies the limits.
 */
import { expect, test } from 'vitest'
import { takeFiles } from '@/components/forms/UploadFileList/attachedFiles'
import { approvalFiles } from './approvalFiles'

/**
 * 10 MiB, the last size that still passes.
 */
const MOST = 10 * 1024 ** 2
const file = (name: string, size = 1) => ({ name, size })

test.each([
  ['the biggest that passes', file('plan.pdf', MOST), true],
  ['one byte more', file('plan.pdf', MOST + 1), false],
  ['no name', file('.pdf'), false],
  ['another kind', file('run.exe'), false],
  ['capitals', file('PLAN.PDF'), true],
])('%s', (_, given, isTaken) => expect(takeFiles([given], 0, approvalFiles).taken).toHaveLength(Number(isTaken)))

test('as many as there is room for, and one reason for the rest', () => {
  // With 8 files present and 9 allowed, one of three is taken; the two refused share a single
  // reason.
  const { taken, reasons } = takeFiles(
    ['a.png', 'b.png', 'c.png'].map((name) => file(name)),
    8,
    approvalFiles,
  )
  expect([taken.length, reasons.length]).toEqual([1, 1])
})
