/*
 * Checks how stored downloads become the rows of a tab, what the offline page is opened with, and
 * how progress is written. The entries go through the real store, so filtering by member and
 * status, grouping and sorting are tested together.
 */
import { expect, test } from 'vitest'
import { root } from '@/common/root'
import { useDownloadStore } from '@/common/stores/download/download.store'
import type { DownloadSection } from '@/contracts/downloads'
import { useDownloadRows } from './download/downloadRows'
import { loadedOf } from './download/fileFigures'
import { offInfoOf } from './offInfo'

const entry = (childId: string, more: Partial<DownloadSection> = {}): DownloadSection => ({
  type: 'course',
  userId: 'm',
  parentId: 'mc1',
  childId,
  childName: childId,
  url: `https://cdn/${childId}.mp4`,
  status: 12,
  ...more,
})

test('a tab shows the member’s own entries, sections in the order of their course', () => {
  root.global.currentUser = { id: 'm' }
  const store = useDownloadStore()
  // Sections are added as c, a, b so that only sorting by index can give a, b, c.
  for (const section of [
    entry('c', { index: 3 }),
    entry('file', { type: 'knowledge', parentId: 'mk' }),
    entry('a', { index: 1 }),
    entry('x', { parentId: 'mc2' }),
    entry('b', { index: 2 }),
    entry('theirs', { userId: 'n', parentId: 'nc1' }),
    entry('open', { status: 11 }),
  ])
    store.ADD_DOWNLOAD_INFO({ section })
  const { rows, count } = useDownloadRows(true)
  expect(
    rows.value.courses.map(({ parentId, section }) => [parentId, ...section.map(({ childId }) => childId)]),
  ).toEqual([
    ['mc1', 'a', 'b', 'c'],
    ['mc2', 'x'],
  ])
  // Two courses and one file make a count of 3; sections aren't counted singly.
  expect([rows.value.files.map(({ childId }) => childId), count.value]).toEqual([['file'], 3])
  expect(useDownloadRows(false).entries.value.map(({ childId }) => childId)).toEqual(['open'])
})

// The cases follow the order of choice: a converted address beats the original's extension, then
// come the extension, the address and at last the name.
test.each([
  [{ extention: 'MP4' }, 'mp4'],
  [{ extention: 'docx', url: 'https://cdn/converted.pdf?x=1' }, 'pdf'],
  [{ url: 'https://cdn/a.epub' }, 'epub'],
  [{ url: 'https://cdn/a', childName: 'Talk.mp3' }, 'mp3'],
])('%o opens as %s', (more, resType) => {
  // `mc1` without the user id `m` leaves the course id `c1`.
  expect(offInfoOf(entry('s', more))).toMatchObject({ id: 's', courseId: 'c1', resType, noTimeFlag: false })
})

test('the bytes done are never more than the file', () => {
  expect(loadedOf(entry('a', { progress: 4 * 1048576, total: 3 * 1048576 }))).toBe('3 MB/3 MB')
})
