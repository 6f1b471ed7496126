/*
 * Tests file downloads through `startPlugin`, with a container whose transfers finish only when
 * the test says so. Each `download` adds an entry to `runs` with its target, its `Range` header
 * and the functions that end or fail it. `begin` prepares a downloader, starts the task and
 * returns the list in which its answers will appear.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import type { Container, Transfer } from './container'
import { phoneKind } from './platforms'
import { startPlugin } from './startPlugin'
import { transferState } from './transfer'

vi.mock('./platforms', () => ({ phoneKind: vi.fn(() => 'android') }))

interface Run {
  target: string
  range?: string
  transfer: Transfer
  end: (entry: unknown) => void
  fail: (error: unknown) => void
}
const runs: Run[] = []

beforeEach(() => {
  runs.length = 0
  // The state belongs to the module and outlives a test; left at `true`, it would block the next
  // download.
  transferState.running = false
  vi.mocked(phoneKind).mockReturnValue('android')
  const create = (): Transfer => {
    const transfer: Transfer = {
      download: (_source, target, { headers }) =>
        new Promise((end, fail) => runs.push({ target, range: headers.Range, transfer, end: end as never, fail })),
      // The run is found by its own transfer, so aborting one leaves the others pending.
      abort: () => runs.find((run) => run.transfer === transfer)?.fail(new Error('abort')),
    }
    return transfer
  }
  window.mrlContainer = { plugins: { transfers: { create } } } as unknown as Container
})

async function begin(start: number) {
  const answers: unknown[] = []
  await startPlugin('download_initFileTransfer')
  const task = { uriData: '{}', fileURL: 'a.mp4', start }
  await startPlugin('download_createDownloadTask', {
    androidParams: task,
    iosParams: task,
    androidSuc: (entry) => answers.push(entry),
    androidFailed: (error) => answers.push(String(error)),
  })
  // Returned while the download may still be pending; the callbacks fill this same array later.
  return answers
}

test('a download asks for the rest of its file; a second one meanwhile is dropped without an answer', async () => {
  const first = await begin(3145728)
  const second = await begin(0)
  expect(runs.map(({ range }) => range)).toEqual(['bytes=3145728-'])
  expect(transferState.running).toBe(true)
  runs[0]!.end('entry')
  await vi.waitFor(() => expect(first).toEqual(['entry']))
  expect(second).toEqual([])
  expect(transferState.running).toBe(false)
  // With the first one ended, the next may start; from 0 it still sends a range.
  await begin(0)
  expect(runs[1]!.range).toBe('bytes=0-')
})

test('an aborted download frees the way for the next', async () => {
  const answers = await begin(0)
  ;((await startPlugin('download_getDownloader')) as Transfer).abort()
  await vi.waitFor(() => expect(answers).toEqual(['Error: abort']))
  expect(transferState.running).toBe(false)
})

test('HarmonyOS loads through its handlers instead', async () => {
  vi.mocked(phoneKind).mockReturnValue('harmony')
  await begin(0)
  expect(runs).toEqual([])
  expect(await startPlugin('file_applicationStorageDirectory')).toBeUndefined()
})
