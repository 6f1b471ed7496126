/*
 * Leads to the page of one lecturer, or to the list of a module's lecturers, whose title goes into
 * the home store before the page opens.
 */
import { browseDetailApp } from '@/common/guests/guests'
import { openPage } from '@/common/navigation/navigation'
import { useHomeStore } from '@/common/stores/home/home.store'
import type { ShownLecturer } from '../../api/lecturers.api'

/** Guests are asked to sign in. */
export async function openLecturer({ lecturerId, lectureId = '', lecturer }: ShownLecturer): Promise<void> {
  // `lectureId` counts only when `lecturerId` is empty. The result also fills in for a missing
  // member id, so an item with just `lectureId` 5 sends 5 for both.
  const id = lecturerId || lectureId
  if (!browseDetailApp())
    await openPage({ name: 'teacherPage', query: { lecturerId: id, memberId: lecturer?.memberId || id } })
}

/** All lecturers of a module. */
export function openLecturers(moduleId: string, title: string): Promise<void> {
  useHomeStore().HOME_SET_MORE_TITLE(title)
  return openPage(`/teacherList/${moduleId}`)
}
