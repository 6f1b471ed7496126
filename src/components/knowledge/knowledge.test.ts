/*
 * Checks who pays for a download and who gets the file, which documents can be taken along, and
 * what an upload leaves of an edited item. Requests, dialogs and `dispatch` are replaced, so a
 * download shows only as a call of "startDownload". `findDownload` is replaced as well, except in
 * the test of documents, which fetches the real one.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { getGrade, getJudgeDownload, setKnowledgeDownCount } from '@/common/api/knowledge.api'
import { alertBox, confirmBox, showFailure } from '@/common/feedback/feedback'
import { root } from '@/common/root'
import { useSysStore } from '@/common/stores/sys/sys.store'
import type { KnowledgeInfo } from '@/contracts/knowledge'
import type { UploadedFile } from '@/contracts/media'
import { findDownload } from './findDownload'
import { useKnowledgeStore } from './knowledge.store'
import { useKnowledgeDownload } from './useKnowledgeDownload'

/**
 * `vi.mock` is moved above the imports, and its factory may use only what was hoisted with it.
 */
const { dispatch } = vi.hoisted(() => ({ dispatch: vi.fn(() => Promise.resolve()) }))
vi.mock('@/common/dispatch', () => ({ dispatch }))
vi.mock('@/common/api/knowledge.api')
vi.mock('@/common/feedback/feedback')
vi.mock('./findDownload', async (original) => ({ ...(await original()), findDownload: vi.fn() }))

/**
 * By default a PDF of somebody else that costs 5, exactly the points that the member is given
 * below.
 */
const item = (more: Partial<KnowledgeInfo> = {}): KnowledgeInfo => ({
  id: '7',
  name: 'manual',
  type: 3,
  resourceId: 'f',
  uploadMemberId: 'other',
  integral: 5,
  ...more,
})
beforeEach(() => {
  // This clears the calls; the answers are set again one by one, since single tests replace them
  // with failures.
  vi.clearAllMocks()
  root.global.currentUser = { id: 'me' } as typeof root.global.currentUser
  vi.mocked(getJudgeDownload).mockResolvedValue({ success: false })
  vi.mocked(getGrade).mockResolvedValue({ totalScore: 5 })
  vi.mocked(setKnowledgeDownCount).mockResolvedValue()
  vi.mocked(confirmBox).mockResolvedValue(true)
  vi.mocked(findDownload).mockResolvedValue({ url: 'u', childName: 'manual', userId: 'me' })
})
const refused = { status: 422, body: { errorCode: 30130 } }

// `asked` counts the confirmations, `counted` the attempts to book the download, `queued` says
// whether it was started. A refused booking therefore still counts as 1. With 4 points against a
// price of 5 it doesn't even come to the question, and a failed search for the file ends before it
// too.
test.for([
  ['who has just enough is asked, pays and gets it', {}, {}, { asked: 1, counted: 1, queued: true }],
  ['its owner pays nothing', { uploadMemberId: 'me' }, {}, { asked: 0, counted: 1, queued: true }],
  ['who has paid before pays nothing', {}, { success: true, points: 0 }, { asked: 0, counted: 1, queued: true }],
  ['without enough points nothing happens', {}, { points: 4 }, { asked: 0, counted: 0, queued: false }],
  ['who is refused gets no file', {}, { count: refused }, { asked: 1, counted: 1, queued: false }],
  [
    'a lost count of a free one troubles nobody',
    { integral: 0 },
    { count: { status: 0 } },
    { asked: 0, counted: 1, queued: true },
  ],
  ['no points without a file', {}, { find: { status: 500 } }, { asked: 0, counted: 0, queued: false }],
] as [string, Partial<KnowledgeInfo>, { success?: boolean; points?: number; count?: object; find?: object }, object][])(
  'download: %s',
  async ([, more, { success, points, count, find }, expected]) => {
    if (success) vi.mocked(getJudgeDownload).mockResolvedValue({ success })
    if (points !== undefined) vi.mocked(getGrade).mockResolvedValue({ totalScore: points })
    if (count) vi.mocked(setKnowledgeDownCount).mockRejectedValue(count)
    if (find) vi.mocked(findDownload).mockRejectedValue(find)
    await useKnowledgeDownload(vi.fn(), vi.fn()).submit(item(more))
    const calls = dispatch.mock.calls as unknown[][]
    expect({
      asked: vi.mocked(confirmBox).mock.calls.length,
      counted: vi.mocked(setKnowledgeDownCount).mock.calls.length,
      queued: calls.some(([name]) => name === 'startDownload'),
    }).toEqual(expected)
    // Either the download starts or the member is told why not: never both, never neither.
    const isTold = Boolean(vi.mocked(showFailure).mock.calls.length || vi.mocked(alertBox).mock.calls.length)
    expect(isTold).toBe(!calls.some(([name]) => name === 'startDownload'))
  },
)

test('the next member on this phone pays nothing for what the last one wanted', async () => {
  // The file was looked up for "last", while "me" is signed in: a record of another member is
  // neither booked nor started.
  vi.mocked(findDownload).mockResolvedValue({ url: 'u', childName: 'manual', userId: 'last' })
  await useKnowledgeDownload(vi.fn(), vi.fn()).submit(item())
  expect(setKnowledgeDownCount).not.toHaveBeenCalled()
  expect((dispatch.mock.calls as unknown[][]).some(([name]) => name === 'startDownload')).toBe(false)
})

// The sheet without a copy is refused; with one, the .pdf in the copy's path lets it through; in
// the last row the upload's own extension does.
test.each([
  [{ extention: 'xlsx' }, undefined, false],
  [{ extention: 'xlsx', translateId: 'pdf' }, { path: 'a/b.pdf' }, true],
  [{ extention: 'pdf' }, undefined, true],
])('a document %o with the copy %o is taken along: %s', async (uploaded, copy, isTaken) => {
  const { findDownload: find } = await vi.importActual<typeof import('./findDownload')>('./findDownload')
  // The answers are used up in order: first the uploaded file, then its converted copy, which is
  // asked for only when there is a `translateId`.
  dispatch.mockResolvedValueOnce({ path: 'a/b', ...uploaded } as never)
  if (copy) dispatch.mockResolvedValueOnce(copy as never)
  useSysStore().settingData = { resourceConfigs: [{ id: 'default', viewUrl: 'https://files.example' }] } as never
  expect(
    await find(item({ type: 4 })).then(
      () => true,
      ({ status }: { status: number }) => status !== 422,
    ),
  ).toBe(isTaken)
})

test('an upload begins a new item, whatever was edited and given up', () => {
  const store = useKnowledgeStore()
  store.SET_NEW_KNOWLEDGE({ ...store.newKnowledge, id: '7', description: 'of another one', resourceId: 'old' })
  // Only the last ending is cut off: "点检表.v2.xlsx" keeps its ".v2".
  store.SET_NEW_KNOWLEDGE_RESOURCE({ id: 'f', path: 'p', filename: '点检表.v2.xlsx' } as UploadedFile)
  expect(store.newKnowledge).toMatchObject({ id: '', description: '', resourceId: 'f', name: '点检表.v2' })
})
