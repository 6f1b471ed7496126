/*
 * Runs the course's downloads against the real stores, with the served actions and the feedback
 * dialogs replaced. Before each test the store is emptied and a course with four sections is set
 * up: a video, an exam, a converted document and a file that can't be found. The tests then
 * compare the download list and the offline records with what was asked for.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { effectScope, watch } from 'vue'
import { serveActions } from '@/common/dispatch'
import { root } from '@/common/root'
import { downloadKey, useDownloadStore } from '@/common/stores/download/download.store'
import { useStudyStore } from '@/common/stores/study/study.store'
import type { CourseSection } from '@/contracts/course'
import type { CoursePage } from '../coursePage'
import { useCourseDownloads } from './useCourseDownloads'

/**
 * Hoisted because `vi.mock` is moved above the imports and needs these functions by then.
 */
const feedback = vi.hoisted(() => ({ toast: vi.fn(), confirmBox: vi.fn(async () => true) }))
vi.mock('@/common/feedback/feedback', async (original) => ({ ...(await original<object>()), ...feedback }))

const store = useDownloadStore()
const files: Record<string, object> = {
  video: { path: 'v.mp4', extention: 'mp4', size: 9 },
  word: { path: 'w.docx', extention: 'docx', translateId: 'pdf' },
  pdf: { path: 'w.pdf', extention: 'pdf', size: 4 },
}
const answers = {
  getFileArr: async () => [],
  offlineCount: async () => undefined,
  getFileInfo: async (id: string) => files[id],
  // "gone" has no entry in `files`, so its lookup rejects and its download fails.
  getFileInfoWithCloud: async ({ id }: { id: string }) => files[id] ?? Promise.reject(new Error('lost')),
  // Puts the section on the list at once, without transferring anything.
  startDownload: async ({ downSection, type }: { downSection: never; type: 'course' }) =>
    store.ADD_DOWNLOAD_INFO({ section: { ...(downSection as object), type } as never }),
}
// Each action is served by a loader that resolves to a module with that one export, as the real
// action maps do.
serveActions(
  Object.fromEntries(Object.entries(answers).map(([name, action]) => [name, async () => ({ [name]: action })])),
)

const section = (id: string, more: Partial<CourseSection> = {}): CourseSection => ({
  id,
  resourceId: id,
  chapterId: '',
  courseId: 'c',
  name: id,
  sectionType: 6,
  fileType: 'mp4',
  ...more,
})
let downloads: ReturnType<typeof useCourseDownloads>

beforeEach(() => {
  store.$reset()
  feedback.toast.mockClear()
  Object.assign(window, { mrlContainer: {} })
  // Without Wi-Fi the download has to be confirmed first. The member id "m" becomes part of each
  // key.
  Object.assign(root, { isWifiNetwork: false, global: { ...root.global, currentUser: { id: 'm' } } })
  useStudyStore().$patch({
    courseInfo: { id: 'c', name: 'Course' },
    courseChapters: [
      {
        id: '1',
        name: 'One',
        courseChapterSections: [
          section('video', { completedLocation: '[[0,9]]', studyTotalTime: 9 }),
          section('exam', { sectionType: 9 }),
          section('word', { sectionType: 1, fileType: 'docx' }),
          section('gone'),
        ],
      },
    ],
  })
  // The composable registers `onScopeDispose`, which needs an active scope outside a component.
  downloads = effectScope().run(() => useCourseDownloads({ courseId: 'c' } as CoursePage))!
  // Builds the rows from the chapters, so it has to come after the store is filled.
  downloads.setDownloadInfo()
})
const listed = () =>
  Object.values(store.downloadListInfo).map(({ childName, url }) => [childName, url.split('/').pop()])

test('on mobile data "all" still means all once confirmed; a file that fails isn’t marked', async () => {
  await downloads.downloadsAction(true)
  expect(feedback.confirmBox).toHaveBeenCalledTimes(1)
  expect(listed()).toEqual([
    ['video.mp4', 'v.mp4'],
    ['word.docx', 'w.pdf'],
  ])
  // The exam can't be downloaded and takes no index, so the document follows the video with 1.
  expect(downloads.downloadInfo.value[0].rows.map((row) => [row.index, downloads.isListed(row)])).toEqual([
    [0, true],
    [1, true],
    [2, false],
  ])
  expect(feedback.toast.mock.lastCall![0]).toContain('gone')

  // The records are JSON within JSON: by member, then by course, then by the section's resource.
  const own = JSON.parse(
    JSON.parse(JSON.parse(localStorage.offlineCourseInfo as string).m as string).c as string,
  ) as Record<string, string>
  expect(JSON.parse(own.video)).toMatchObject({ completedLocation: '[[0,9]]', studyTime: 9 })
  // A section without progress starts with an empty range and no study time.
  expect(JSON.parse(own.word)).toMatchObject({ completedLocation: '[[0, 0]]', studyTime: 0 })
  expect(own.gone).toBeUndefined()
})

test('only what is chosen, and nothing twice', async () => {
  // With nothing chosen the action ends before it asks or downloads.
  await downloads.downloadsAction()
  expect(listed()).toEqual([])
  downloads.downloadInfo.value[0].rows[1].select = true
  await downloads.downloadsAction()
  expect(Object.keys(store.downloadListInfo)).toEqual([
    downloadKey({ type: 'course', parentId: 'mc', childId: 'word' }),
  ])
})

test('what is still to be queued stays with its course when the member opens another one', async () => {
  const study = useStudyStore()
  // Opens another course as soon as the first file is listed. The sync flush makes this happen
  // while the second file is still waiting.
  const end = watch(
    () => Object.keys(store.downloadListInfo).length,
    () => (study.courseInfo = { id: 'other', name: 'Other' } as typeof study.courseInfo),
    { flush: 'sync' },
  )
  await downloads.downloadsAction(true)
  end()
  // Both files keep "mc", member "m" plus course "c", because the course was taken before the loop
  // began.
  expect(Object.values(store.downloadListInfo).map(({ parentId, parentName }) => [parentId, parentName])).toEqual([
    ['mc', 'Course'],
    ['mc', 'Course'],
  ])
})
