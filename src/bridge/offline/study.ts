/*
 * Reads and adds study of downloaded files, keeping course sections and knowledge files apart. For
 * a course, the stopping place goes to stored section info and the seconds to a database record
 * that is removed after reporting; reading merges the two. A knowledge file has just its database
 * record, whose total is worked out here.
 */
import type { DownloadKind } from '@/contracts/downloads'
import type { CompletedLocation } from '@/contracts/players'
import { keepSectionInfo, readSectionInfo } from './courseInfo'
import { prepareDatabase } from './database'
import { memberId } from '@/common/identity/memberId'
import { addOffcsStudy, selectOffcsInfo } from './offcs'
import { insertOffksInfo, selectOffksInfo, updateOffksInfo } from './offks'

/** A downloaded file that is being studied. */
export interface StudiedFile {
  id: string
  type: DownloadKind
  courseId: string
  resourceId: string
}
/** What is known of its study. */
export interface StudyRecord {
  lessonLocation?: string | number
  resourceTotalTime?: string | number
  completedLocation?: CompletedLocation
}
export interface StudyStep {
  seconds: number
  lessonLocation: string | number
  resourceTotalTime: string | number
}

const placeOf = ({ courseId, resourceId }: StudiedFile) => ({ memberId: memberId(), courseId, resourceId })

/** Where the member stopped outlives the record, which goes once its time has been reported. */
export async function readStudy(file: StudiedFile): Promise<StudyRecord> {
  // Starts loading SQLite without waiting, so that a later addStudy finds it ready.
  prepareDatabase()
  if (file.type !== 'course') return (await selectOffksInfo(file, memberId())) ?? {}
  const { completedLocation, lessonLocation } = readSectionInfo(placeOf(file))
  // Spread last, the record's location wins over the section's; without a record the section's
  // values remain.
  return { completedLocation, lessonLocation, ...(await selectOffcsInfo({ id: file.id }, memberId())) }
}

export async function addStudy(file: StudiedFile, { seconds, ...place }: StudyStep): Promise<void> {
  const userId = memberId()
  if (file.type === 'course') {
    // Merged into the stored info, so a completedLocation noted earlier survives.
    keepSectionInfo(placeOf(file), { lessonLocation: place.lessonLocation })
    // Only the new seconds are passed, as the SQL adds them to those already stored.
    return addOffcsStudy({
      ...place,
      id: file.id,
      courseId: file.courseId,
      resourceId: file.resourceId,
      userId,
      studyTime: seconds,
    })
  }
  // The update below changes existing rows only, so the record must be there first; one that
  // exists is left alone.
  await insertOffksInfo(file, userId)
  const known = await selectOffksInfo(file, userId)
  // The update replaces the total, so the sum is made here: '0' plus 30 gives 30, then 10 more
  // gives 40. Without Number, the stored text '0' would join up to '030'.
  await updateOffksInfo({ ...place, id: file.id, studyTime: Number(known?.studyTime ?? 0) + seconds }, userId)
}
