import { root } from '@/common/root'
import { keepStored } from '@/common/stored'
import { findByMemberApi, type LecturerRecord } from '../api/findByMember.api'

/** The signed-in member as a lecturer, without an id if the service has no record; pages that follow read the lecturer's id from the member. */
export async function ownLecturer(): Promise<LecturerRecord> {
  const lecturer = (await findByMemberApi({ memberId: root.global.currentUser?.id })) ?? { id: '' }
  if (root.global.currentUser) {
    root.global.currentUser.lecturerId = lecturer.id
    keepStored('centerLecturerId', lecturer.id, sessionStorage)
  }
  return lecturer
}
