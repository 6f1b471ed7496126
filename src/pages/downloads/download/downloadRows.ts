import { computed } from 'vue'
import { memberId } from '@/common/identity/memberId'
import { t } from '@/common/i18n/i18n'
import { hasContainer } from '@/common/platform/container'
import { settings } from '@/common/settings/site'
import { useDownloadStore } from '@/common/stores/download/download.store'
import type { DownloadSection } from '@/contracts/downloads'

/** The downloaded sections of one course. */
export interface CourseGroup extends Pick<
  DownloadSection,
  'parentId' | 'parentName' | 'cover' | 'userId' | 'childId' | 'totalTime'
> {
  type: 'course'
  section: DownloadSection[]
}

/** By their place in the course. */
export const downloadCourseBubbleSort = (sections: DownloadSection[]): DownloadSection[] =>
  [...sections].sort((a, b) => (a.index ?? 0) - (b.index ?? 0))

/** Courses in the order of their first entry, and the single files. */
export function groupDownloads(entries: DownloadSection[]): { courses: CourseGroup[]; files: DownloadSection[] } {
  const courses = new Map<string, CourseGroup>()
  for (const entry of entries) {
    if (entry.type !== 'course') continue
    const { parentId, parentName, cover, userId, childId, totalTime } = entry
    const known = courses.get(parentId) ?? {
      parentId,
      parentName,
      cover,
      userId,
      childId,
      totalTime,
      type: 'course',
      section: [],
    }
    courses.set(parentId, { ...known, section: [...known.section, entry] })
  }
  return {
    courses: [...courses.values()].map((course) => ({ ...course, section: downloadCourseBubbleSort(course.section) })),
    files: entries.filter(({ type }) => type !== 'course'),
  }
}

/** What stands on an empty list: how something gets there. */
export const howToDownload = (): string => t(hasContainer() ? 'mrl.download.how' : 'mrl.download.howInBrowser')

const { finish } = settings().dl

/** The member's own rows of one tab; the phone may hold downloads of others. */
export function useDownloadRows(isFinished: boolean) {
  const store = useDownloadStore()
  const entries = computed(() =>
    Object.values(store.downloadListInfo).filter(
      ({ userId, status }) => userId === memberId() && (status === finish) === isFinished,
    ),
  )
  const rows = computed(() => groupDownloads(entries.value))
  return { entries, rows, count: computed(() => rows.value.courses.length + rows.value.files.length) }
}
