import { memberId } from '@/bridge/offline/member'
import { dispatch } from '@/common/dispatch'
import { hasContainer } from '@/common/platform/container'
import { settings } from '@/common/settings/site'
import { downloadKey, useDownloadStore } from '@/common/stores/download/download.store'
import type { CourseSection } from '@/contracts/course'
import type { DownloadSection } from '@/contracts/downloads'

const { dlcourse, finish } = settings().dl

export const keyOf = (courseId: string, { id }: Pick<CourseSection, 'id'>): string => downloadKey({ type: dlcourse, parentId: memberId() + courseId, childId: id })

/** The section's place on the download list, whether it is on the phone yet or not. */
export const entryOf = (courseId: string, section: Pick<CourseSection, 'id'>): DownloadSection | undefined => useDownloadStore().downloadListInfo[keyOf(courseId, section)]

/** Where the downloaded copy lies on the phone. */
export async function getLocalPath(courseId: string, section: Pick<CourseSection, 'id'>): Promise<string | undefined> {
  const entry = hasContainer() ? entryOf(courseId, section) : undefined
  return entry?.status === finish ? dispatch('openLocalFile', { url: entry.url, userId: entry.userId }) : undefined
}
