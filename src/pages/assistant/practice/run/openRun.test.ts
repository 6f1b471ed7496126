/*
 * Opens one task twice, against IndexedDB in memory and mocked calls to the service, to show that
 * the second opening takes up the kept run.
 */
import 'fake-indexeddb/auto'
import { expect, test, vi } from 'vitest'
import * as api from '../sparring.api'
import { readRun } from './keptRun'
import { openRun } from './openRun'

test('an attempt whose page was left while it was being opened is taken up by the next start', async () => {
  vi.spyOn(api, 'getTaskDetail').mockResolvedValue({ name: '', taskType: 1 })
  vi.spyOn(api, 'getReview').mockResolvedValue([])
  const begin = vi.spyOn(api, 'getTaskRecordId').mockResolvedValue({ id: '7', questionSeq: '1,2' })
  void openRun('5')
  // The run is written without being awaited, so the store is asked until it is there.
  await vi.waitFor(async () => expect(await readRun('5')).toBeTruthy())
  const { run } = await openRun('5')
  expect(run).toMatchObject({ recordId: '7', questionIndexList: ['1', '2'] })
  expect(begin).toHaveBeenCalledTimes(1)
})
