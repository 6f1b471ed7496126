/*
 * Calls `decide` over a fake transport that never lets the audit call succeed, and compares
 * whether its promise resolves with the last value of the row.
 */
import { expect, test } from 'vitest'
import { setTransport } from '@/common/request/http'
import { decide } from './workflow.api'

/**
 * Not an HTTP status: it tells the fake transport to throw instead of answering.
 */
const LOST = 0
const approval = { taskInstId: '1', advice: 'too long', attachmentId: '' }
const waits = { status: 0, procInstId: '2' }
const over = { status: 1, procInstId: '2' }

test.each([
  ['a decision whose answer got lost', 'reject', LOST, over, 'reject', true],
  ['one that is refused because the first try had counted', 'reject', 422, over, 'reject', true],
  ['one that somebody else was faster with', 'reject', 422, over, 'agree', false],
  ['one that never arrived', 'reject', LOST, waits, 'start', false],
  ['words saved for later, their answer lost', 'saveTask', LOST, { ...waits, handleAdvice: 'too long' }, 'start', true],
  ['others than were saved before', 'saveTask', LOST, { ...waits, handleAdvice: 'too' }, 'start', false],
] as const)('%s', async (_what, action, status, detail, last, counts) => {
  setTransport(async ({ url }) => {
    if (url.includes('task-audit')) {
      if (status === LOST) throw new Error('lost')
      return { status, body: '{"errorCode":30117}' }
    }
    // The trace holds the row's step between a start and a closing `wait`, so the latest decision
    // is the last but one. Any other address gets the detail.
    const data = url.includes('trace') ? [{ action: 'start' }, { action: last }, { action: 'wait' }] : detail
    return { status: 200, body: JSON.stringify({ data }) }
  })
  const decided = await decide(action, approval).then(
    () => true,
    () => false,
  )
  expect(decided).toBe(counts)
})
