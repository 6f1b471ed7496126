import { sectionTypes } from '@/components/study/rules/courseRule'
import type { CourseChapter, CourseSection } from '@/contracts/course'

const { pdf, mp3, mp4, epub } = sectionTypes
const KINDS: readonly CourseSection['sectionType'][] = [pdf, mp3, mp4, epub, 'recording']

export interface DownloadRow {
  section: CourseSection
  /** Place among all that can be downloaded, from 0. */
  index: number
  select: boolean
}
export interface DownloadGroup {
  name: string
  rows: DownloadRow[]
}

/** What can be studied without a network, by chapter. */
export function groupDownloads(chapters: readonly CourseChapter[]): DownloadGroup[] {
  let index = 0
  return chapters
    .map(({ name, courseChapterSections }) => ({
      name,
      rows: courseChapterSections
        .filter(({ sectionType }) => KINDS.includes(sectionType))
        .map((section) => ({ section, index: index++, select: false })),
    }))
    .filter(({ rows }) => rows.length)
}

/** The service leaves out what it doesn't know, names too. */
export const withExtension = ({ name = '', fileType }: Partial<Pick<CourseSection, 'name' | 'fileType'>>): string =>
  fileType && !name.includes(`.${fileType}`) ? `${name}.${fileType}` : name
