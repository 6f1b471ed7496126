/*
 * Runs the upload works and the page upload calls against a made-up transport, and checks the keys
 * of files. Each request is decoded into its path and fields and noted in sent, while answer,
 * which a test may swap, decides the reply. carry takes one file of ten bytes through a work and
 * gathers what its callbacks hear. Since sent and answer are shared, beforeEach sets both back.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { setTransport } from '@/common/request/http'
import { useSysStore } from '@/common/stores/sys/sys.store'
import { calcFileKey } from './fileKey'
import { uploadBase64API, uploadParseFileAPIForCloud } from './uploads.api'
import {
  UploadComponentWork,
  UploadWork,
  type UploadProgress,
  type UploadResult,
  type UploadWorkOptions,
} from './uploadWork'

const stored = { id: '5', path: 'default/a.txt' }
let answer: (path: string, form: Record<string, unknown>) => unknown
const sent: [path: string, form: Record<string, unknown>][] = []

beforeEach(() => {
  vi.spyOn(console, 'warn').mockImplementation(() => undefined)
  sent.length = 0
  answer = (path) => (path.includes('check-file-key') ? { fileKey: 'given#1' } : [stored])
  window._domain_ = 'https://a.example/app/share'
  useSysStore().SET_CLOUD_FILE_CONFIG({ cloudFileOpen: '1' })
  setTransport(async ({ url, body, onUploadProgress }) => {
    const path = url.replace('https://a.example/', '')
    const form =
      body instanceof FormData ? Object.fromEntries(body) : Object.fromEntries(new URLSearchParams(String(body)))
    sent.push([path, form])
    // Reports the bytes of the piece alone, so the percentages come out exact; key checks carry no
    // file and report nothing.
    if (form.file) onUploadProgress?.({ loaded: (form.file as File).size })
    return { status: 200, body: JSON.stringify(await answer(path, form)) }
  })
})

async function carry(option: UploadWorkOptions, Work = UploadWork) {
  const progress: UploadProgress[] = []
  const results: UploadResult[] = []
  const work = new Work({
    file: new File(['0123456789'], 'a.txt'),
    option,
    onProgress: (now) => progress.push(now),
    onUploaded: (result) => results.push(result),
  })
  // A failed upload doesn't reject here: it arrives in results with the code failed.
  await work.upload()
  return { work, results, percents: progress.map(({ percent }) => percent) }
}
/**
 * Leaves the key checks out, as they have no file field. Called without names it yields one empty
 * list per file sent, so an empty result means that no file went out.
 */
const fields = (...names: string[]) =>
  sent.filter(([, form]) => form.file).map(([, form]) => names.map((name) => form[name]))

test('a file travels whole, or in pieces of which the last closes it', async () => {
  const whole = await carry({ chunkSize: 10 })
  expect(sent.map(([path]) => path)).toEqual([
    'api/v1/system/file-cloud/check-file-key',
    'api/v1/tools-center/file-cloud/upload',
  ])
  // Ten bytes at a chunk size of 10 make one piece, so the flag is 2.
  expect(fields('flag', 'fileOrder', 'partCount', 'fileSize', 'fileKey', 'contentType')).toEqual([
    ['2', '1', '1', '10', 'given#1', 'text/plain'],
  ])
  expect(whole.results).toEqual([{ id: whole.work.id, fileName: 'a.txt', uploadCode: 'success', fileData: stored }])
  sent.length = 0
  const pieces = await carry({ chunkSize: 4, supportRepeatUpload: true })
  // Ten bytes at 4 a piece make ceil(10 / 4) = 3 pieces of 4, 4 and 2; only the last has flag 1.
  expect(fields('flag', 'fileOrder', 'partCount', 'fileSize')).toEqual([
    ['0', '1', '3', '4'],
    ['0', '2', '3', '4'],
    ['1', '3', '3', '2'],
  ])
  expect(pieces.percents).toEqual([40, 80, 100])
})

test('a file that the store holds already is not sent', async () => {
  answer = () => [stored]
  expect((await carry({})).results[0]).toMatchObject({ uploadCode: 'success', fileData: stored })
  useSysStore().SET_CLOUD_FILE_CONFIG({ cloudFileOpen: '0' })
  // The other shape of a known file: no id and path at the top, but an attachmentId with a list
  // whose first entry is taken.
  answer = () => ({ attachmentId: '5', attachments: [stored] })
  expect((await carry({})).results[0]).toMatchObject({ fileData: stored })
  expect(fields()).toEqual([])
})

test('one that failed begins anew; one that was cancelled reports once', async () => {
  // This passes the key check as a key not yet known, but after the last piece the work wants a
  // list of files and fails.
  answer = () => ({ lost: true })
  const { work, results } = await carry({ chunkSize: 4 })
  expect([work.uploadStatus, results.map(({ uploadCode }) => uploadCode)]).toEqual(['上传失败', ['failed']])
  answer = () => [stored]
  sent.length = 0
  await work.upload()
  expect([work.uploadStatus, results.length]).toEqual(['上传成功', 2])

  const other = new UploadWork({
    file: new File(['x'], 'b.txt'),
    option: { supportRepeatUpload: true },
    onUploaded: (result) => results.push(result),
  })
  // Cancels while the request is under way. Although the store still answers with a file, the
  // aborted run must end as failed, and just once.
  answer = (_, form) => (form.file ? (other.cancel(), [stored]) : {})
  await other.upload()
  expect(results.slice(2).map(({ uploadCode }) => uploadCode)).toEqual(['failed'])
})

test('component files have a store and a name of their own', async () => {
  await carry({ customFileName: 'own.txt', supportRepeatUpload: true }, UploadComponentWork)
  // Repeat uploads skip the key check, so the first request is already the file.
  expect(sent[0]![0]).toBe('gwapi/v1/paas-mgr/file-cloud/upload-page-comp')
  expect(fields('fileName', 'fileChunks')).toEqual([['own.txt', '1']])
})

test('the key of a file is made of its beginning, name and size', async () => {
  const key = (text: string, name = 'a') => calcFileKey(new File([text], name))
  const long = 'x'.repeat(2048)
  // Pins the signed bytes: é is C3 A9 in UTF-8, which gives -61 and -87, so the hashed text is
  // "-61,-87a2". Unsigned bytes would give another key.
  expect(await key('é')).toBe('5236b5fe01a2775af3a5cb72748e7e92')
  // Both files have 2049 bytes and differ only in the last, beyond the 2048 that are read.
  expect(await key(`${long}1`)).toBe(await key(`${long}2`))
  expect(new Set([await key('1'), await key('2'), await key('1', 'b')]).size).toBe(3)
})

test('pages upload forms, and pictures as text', async () => {
  const form = new FormData()
  form.append('file', new File(['x'], 'a.txt'))
  expect(await uploadParseFileAPIForCloud(form)).toEqual([stored])
  expect(await uploadBase64API({ contentType: 'image/png', fileName: 'a.png', body: 'a+b/c=' })).toEqual([stored])
  expect(sent.map(([path]) => path)).toEqual([
    'api/v1/tools-center/file-cloud/upload',
    'api/v1/human/file/upload-base64',
  ])
  // A bare + would be decoded as a space, so the text comes back whole only if it was escaped on
  // the way.
  expect(sent[1]![1]).toEqual({ contentType: 'image/png', fileName: 'a.png', body: 'a+b/c=' })
})
