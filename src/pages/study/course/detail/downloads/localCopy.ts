import { memberId } from '@/common/identity/memberId'
import { dispatch } from '@/common/dispatch'
import { hasContainer } from '@/common/platform/container'
import { settings } from '@/common/settings/site'
import { downloadKey, useDownloadStore } from '@/common/stores/download/download.store'
import type { CourseSection } from '@/contracts/course'
import type { DownloadSection } from '@/contracts/downloads'

const { dlcourse, finish } = settings().dl

export const keyOf = (courseId: string, { id }: Pick<CourseSection, 'id'>): string =>
  downloadKey({ type: dlcourse, parentId: memberId() + courseId, childId: id })

/** The section's place on the download list, whether it is on the phone yet or not. A file that was replaced meanwhile counts as not downloaded. */
export function entryOf(
  courseId: string,
  section: Pick<CourseSection, 'id' | 'resourceId'>,
): DownloadSection | undefined {
  const entry = useDownloadStore().downloadListInfo[keyOf(courseId, section)]
  return entry?.resourceId === section.resourceId ? entry : undefined
}

/** Where the downloaded copy lies on the phone. */
export async function getLocalPath(
  courseId: string,
  section: Pick<CourseSection, 'id' | 'resourceId'>,
): Promise<string | undefined> {
  if (!hasContainer()) return undefined
  // An app that starts with the course comes here before the phone's list is read back.
  if (!useDownloadStore().isRestored)
    await dispatch('getDBDownloadInfo').catch((error: unknown) => console.warn('download list', error))
  const entry = entryOf(courseId, section)
  return entry?.status === finish ? dispatch('openLocalFile', { url: entry.url, userId: entry.userId }) : undefined
}
