import { beforeEach, expect, test, vi } from 'vitest'
import { watch } from 'vue'
import { root } from '@/common/root'
import { useDownloadStore } from '@/common/stores/download/download.store'
import type { Container, Transfer } from '../container'
import { phoneKind } from '../platforms'
import { transferState } from '../transfer'
import {
  deleteDownload,
  getDBDownloadInfo,
  pauseAllDownload,
  pauseDownload,
  resumeDownload,
  startDownload,
} from './downloads'
import { openLocalFile } from './files'
import { simpleDownload } from './single'

vi.mock('../platforms', () => ({ phoneKind: vi.fn(() => 'android') }))
vi.mock('../offline/offks', () => ({ deleteOffksInfo: vi.fn() }))

const store = useDownloadStore()
const FOLDER = 'file:///app/download_files/m/'
/** Bytes of the files on the phone, by name. */
let files: Record<string, number> = {}
interface Running {
  name: string
  source: string
  range?: string
  loaded: (bytes: number) => void
  end: (bytes?: number) => void
  fail: (error: Error) => void
}
let running: Running[] = []
const network = { type: 'wifi' }

beforeEach(async () => {
  store.$reset()
  for (const { fail } of running) fail(new Error('over'))
  await vi.waitFor(() => expect(transferState.running).toBe(false))
  store.$reset()
  files = {}
  running = []
  network.type = 'wifi'
  root.isWifiNetwork = root.isConnectNetwork = true
  root.global.currentUser = { id: 'm', name: 'm' }
  vi.mocked(phoneKind).mockReturnValue('android')
  const resolve = async (path: string) => {
    const name = path.replace(FOLDER, '')
    if (!(name in files)) throw new Error('NOT_FOUND_ERR')
    return { file: async () => ({ size: files[name] }), remove: async () => void delete files[name] }
  }
  const create = (): Transfer => {
    const transfer: Transfer = {
      download: (source, target, { headers }) =>
        new Promise((done, fail) => {
          const name = target.replace(FOLDER, '')
          const own: Running = {
            name,
            fail,
            source: (JSON.parse(source) as { source: string }).source,
            range: headers.Range,
            loaded: (bytes) => transfer.onprogress?.({ lengthComputable: true, loaded: (files[name] = bytes) }),
            end: (bytes = 100) => {
              files[name] = bytes
              done({} as never)
            },
          }
          running.push(own)
          transfer.abort = () => fail(new Error('abort'))
        }),
      abort: () => undefined,
    }
    return transfer
  }
  window.mrlContainer = {
    plugins: { files: { applicationFolder: 'file:///app/', resolve }, transfers: { create }, network },
    exec: () => undefined,
  } as unknown as Container
})

const start = (childId: string, more = {}) =>
  startDownload({
    type: 'course',
    downSection: {
      parentId: 'mc',
      childId,
      childName: childId,
      url: `https://cdn/${childId}.mp4?t=1`,
      total: 100,
      ...more,
    },
  })
const states = () =>
  Object.values(store.downloadListInfo).map(({ childId, status, paused }) =>
    [childId, status, paused].filter(Boolean).join(' '),
  )
const begun = (count: number) => vi.waitFor(() => expect(running).toHaveLength(count))
const settled = (...expected: string[]) => vi.waitFor(() => expect(states()).toEqual(expected))

test('sections queued together load one after another', async () => {
  await Promise.all([start('a'), start('b'), start('c')])
  await begun(1)
  await settled('a 10', 'b 11', 'c 11')
  running[0]!.end()
  await begun(2)
  await settled('a 12', 'b 10', 'c 11')
  expect(store.curTaskID).toBe('coursemca')
  running[1]!.end()
  await begun(3)
  expect(running.map(({ name, range }) => [name, range])).toEqual([
    ['a.mp4', 'bytes=0-'],
    ['b.mp4', 'bytes=0-'],
    ['c.mp4', 'bytes=0-'],
  ])
})

test.each([
  ['a partial file goes on where it ends', 40, 'bytes=40-'],
  ['more bytes than the file has begin anew', 130, 'bytes=0-'],
  ['a whole file needs no transfer', 100, undefined],
])('%s', async (_, size, range) => {
  files['a.mp4'] = size
  await start('a')
  if (!range) return settled('a 12')
  await begun(1)
  expect(running[0]!.range).toBe(range)
})

test('asking again for a file that is there tells at once that it is', async () => {
  files['a.mp4'] = 100
  const told: string[] = []
  const stop = watch(
    () => store.curTaskID,
    (key) => told.push(key),
  )
  await start('a')
  await settled('a 12')
  await start('a')
  await vi.waitFor(() => expect(told).toEqual(['coursemca', '', 'coursemca']))
  expect(running).toEqual([])
  stop()
})

test('pausing is no failure and lets the next begin; a failed one is not tried again by itself', async () => {
  vi.spyOn(console, 'warn').mockImplementation(() => undefined)
  await Promise.all([start('a'), start('b'), start('c')])
  await begun(1)
  running[0]!.loaded(60)
  await pauseDownload({ key: 'coursemca' })
  await begun(2)
  await settled('a 11 member', 'b 10', 'c 11')
  expect(store.failedkey).toBeUndefined()
  running[1]!.fail(new Error('HTTP 500'))
  await begun(3)
  await settled('a 11 member', 'b 11 failed', 'c 10')
  expect(store.failedkey).toEqual({ key: 'coursemcb' })
  running[2]!.end()
  await settled('a 11 member', 'b 11 failed', 'c 12')
  await resumeDownload({ key: 'coursemca' })
  await begun(4)
  expect([running[3]!.name, running[3]!.range]).toEqual(['a.mp4', 'bytes=60-'])
})

test('without Wi-Fi all wait, nothing failed, and nothing begins again by itself', async () => {
  await Promise.all([start('a'), start('b')])
  await begun(1)
  // The connection breaks before the phone says why.
  network.type = 'none'
  running[0]!.fail(new Error('network error'))
  await settled('a 11 network', 'b 11 network')
  expect(store.failedkey).toBeUndefined()
  expect(localStorage.getItem('downloadInfo')!.match(/"network"/g)).toHaveLength(2)
  root.isWifiNetwork = root.isConnectNetwork = true
  await new Promise((done) => setTimeout(done, 20))
  expect(running).toHaveLength(1)
  await resumeDownload({ key: 'coursemca' })
  await begun(2)
  running[1]!.end()
  await begun(3)
  await settled('a 12', 'b 10')
})

test('what the member stopped together stays, whatever else is taken up', async () => {
  await Promise.all([start('a'), start('b'), start('c')])
  await begun(1)
  await pauseAllDownload()
  await settled('a 11 member', 'b 11 member', 'c 11 member')
  await vi.waitFor(() => expect(transferState.running).toBe(false))
  await resumeDownload({ key: 'coursemcb' })
  await begun(2)
  running[1]!.end()
  await settled('a 11 member', 'b 12', 'c 11 member')
})

test('the list survives a restart and another member, without transfers', async () => {
  await Promise.all([start('a'), start('b')])
  await begun(1)
  running[0]!.loaded(70)
  await vi.waitFor(() => expect(localStorage.getItem('downloadInfo')).toContain('"status":10'))
  const kept = localStorage.getItem('downloadInfo')!
  store.$reset()
  running[0]!.fail(new Error('over'))
  await vi.waitFor(() => expect(transferState.running).toBe(false))
  localStorage.setItem('downloadInfo', kept)
  root.global.currentUser = { id: 'n', name: 'n' }
  await start('z')
  await settled('a 11 network', 'b 11 network', 'z 10')
  await vi.waitFor(() => expect(Object.keys(JSON.parse(localStorage.getItem('downloadInfo')!))).toHaveLength(3))
  localStorage.setItem('downloadInfo', '{')
  store.$reset()
  vi.spyOn(console, 'warn').mockImplementation(() => undefined)
  await getDBDownloadInfo()
  expect(store.downloadListInfo).toEqual({})
})

test('a deleted entry takes its file along, unless another shows it too', async () => {
  files = { 'a.mp4': 100, 'b.mp4': 100 }
  const same = 'https://cdn/a.mp4'
  await Promise.all([
    start('a'),
    start('b'),
    startDownload({
      type: 'knowledge',
      downSection: { id: 'mk', resourceId: 'a', childName: 'a', url: same, total: 100 },
    }),
  ])
  await vi.waitFor(() => expect(states()).toEqual(['a 12', 'b 12', 'a 12']))
  await deleteDownload({ keys: ['coursemca', 'coursemcb'] })
  expect(files).toEqual({ 'a.mp4': 100 })
  await deleteDownload({ keys: ['knowledgemka'] })
  expect(files).toEqual({})
  expect(store.downloadListInfo).toEqual({})
})

test('a single file says when it can’t be fetched, and lowers the mask', async () => {
  files['book.epub'] = 10
  const book = (size: number) => simpleDownload({ url: 'https://cdn/book.epub', userId: 'm', size, showToasts: true })
  expect(await book(10)).toBe(`${FOLDER}book.epub`)
  await start('a')
  await begun(1)
  const answer = book(20)
  expect(root.loaded).toBe(true)
  await expect(answer).rejects.toThrow('another download')
  expect([root.loaded, document.querySelector('.ui-toast')?.textContent]).toEqual([false, 'mrl.202435'])
  running[0]!.end()
  await vi.waitFor(() => expect(transferState.running).toBe(false))
  const fetched = book(20)
  await begun(2)
  expect(running[1]!.range).toBe('bytes=0-')
  await start('b')
  await settled('a 12', 'b 11')
  running[1]!.end(20)
  expect(await fetched).toBe(`${FOLDER}book.epub`)
  await begun(3)
})

test('what a server answers in place of the file is thrown away, and the next try begins anew', async () => {
  vi.spyOn(console, 'warn').mockImplementation(() => undefined)
  await start('a')
  await begun(1)
  running[0]!.end(30)
  await settled('a 11 failed')
  expect(files).toEqual({})
  await resumeDownload({ key: 'coursemca' })
  await begun(2)
  expect(running[1]!.range).toBe('bytes=0-')
  running[1]!.end()
  await settled('a 12')
})

test('files whose addresses end alike lie apart', async () => {
  await Promise.all([start('a', { url: 'https://cdn/1/index.pdf' }), start('b', { url: 'https://cdn/2/index.pdf' })])
  await begun(1)
  running[0]!.end()
  await begun(2)
  running[1]!.end()
  await settled('a 12', 'b 12')
  expect(Object.keys(files)).toEqual(['index.pdf', 'b_index.pdf'])
  expect(await openLocalFile({ url: 'https://cdn/2/index.pdf', userId: 'm' })).toBe(`${FOLDER}b_index.pdf`)
  await deleteDownload({ keys: ['coursemca'] })
  expect(Object.keys(files)).toEqual(['b_index.pdf'])
})

test.each([
  ['the same file under another signature stays', { url: 'https://cdn2/a.mp4?t=2' }, 1],
  ['another file in its place is loaded, and the old one goes', { url: 'https://cdn/new/a.mp4' }, 2],
  ['so is one that only its id tells apart', { resourceId: 'new' }, 2],
])('%s', async (_, more, transfers) => {
  await start('a')
  await begun(1)
  running[0]!.end()
  await settled('a 12')
  await start('a', more)
  await begun(transfers)
  running[transfers - 1]!.end()
  await settled('a 12')
})

test('a download taken up without a network was interrupted, it didn’t fail', async () => {
  vi.spyOn(console, 'warn').mockImplementation(() => undefined)
  await start('a')
  await begun(1)
  await pauseDownload({ key: 'coursemca' })
  network.type = 'none'
  root.isWifiNetwork = root.isConnectNetwork = false
  await resumeDownload({ key: 'coursemca' })
  await begun(2)
  running[1]!.fail(new Error('network error'))
  await settled('a 11 network')
  expect(store.failedkey).toBeUndefined()
})

test('HarmonyOS loads side by side through its handlers, and needn’t count up to the last byte', async () => {
  vi.mocked(phoneKind).mockReturnValue('harmony')
  const ends: (() => void)[] = []
  window.mrlContainer!.handlers = {
    startDownload: (job) => {
      ;(job as { updateProgress: (bytes: number, speed: number) => void }).updateProgress(60, 1)
      return new Promise<void>((end) => ends.push(end))
    },
  }
  await Promise.all([start('a'), start('b')])
  await vi.waitFor(() => expect(ends).toHaveLength(2))
  await settled('a 10', 'b 10')
  // Ended in the background, the app must know that something lies there to go on with.
  document.dispatchEvent(new Event('pause'))
  expect(localStorage.getItem('downloadInfo')).toContain('"progress":60')
  ends.forEach((end) => end())
  await settled('a 12', 'b 12')
})

test('HarmonyOS goes on writing what was deleted: its file goes at the end, unless it was asked for again', async () => {
  vi.mocked(phoneKind).mockReturnValue('harmony')
  const ends: (() => void)[] = []
  const unlinkFile = vi.fn(() => new Promise(() => undefined))
  window.mrlContainer!.handlers = { startDownload: () => new Promise<void>((end) => ends.push(end)), unlinkFile }
  await Promise.all([start('a'), start('b')])
  await vi.waitFor(() => expect(ends).toHaveLength(2))
  await deleteDownload({ keys: ['coursemca', 'coursemcb'] })
  await start('a')
  await settled('a 11')
  expect(unlinkFile).not.toHaveBeenCalled()
  ends.forEach((end) => end())
  await settled('a 12')
  await vi.waitFor(() => expect(unlinkFile.mock.calls).toEqual([[expect.stringContaining('b.mp4')]]))
})

test('on HarmonyOS a leftover of another time goes first, and what was stopped meanwhile doesn’t begin', async () => {
  vi.mocked(phoneKind).mockReturnValue('harmony')
  vi.spyOn(console, 'warn').mockImplementation(() => undefined)
  const load = vi.fn()
  const unlinkFile = vi.fn(() => new Promise(() => undefined))
  window.mrlContainer!.handlers = {
    startDownload: load,
    unlinkFile,
    accessSyncFile: async (path) => path,
  }
  await start('b')
  await vi.waitFor(() => expect(unlinkFile).toHaveBeenCalledOnce())
  root.isConnectNetwork = false
  await new Promise((done) => setTimeout(done, 600))
  expect([states(), load.mock.calls.length]).toEqual([['b 11 network'], 0])
})
