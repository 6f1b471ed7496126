/*
 * Opens a lecturer's page unless browseDetailApp() returns true; the lecturer's id falls back to
 * the lecture's, and the member's id to that result.
 */
import { browseDetailApp } from '@/common/guests/guests'
import { openPage } from '@/common/navigation/navigation'
import type { TeacherBillboardEntry } from './lecturers.api'

/** Guests are asked to sign in. */
export async function jumpTeacherPage({ lecturerId, lectureId = '', lecturer }: TeacherBillboardEntry): Promise<void> {
  const id = lecturerId || lectureId
  if (!browseDetailApp()) await openPage({ name: 'teacherPage', query: { lecturerId: id, memberId: lecturer?.memberId || id } })
}
