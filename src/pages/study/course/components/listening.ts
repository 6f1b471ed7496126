import type { CourseChapter, CourseSection } from '@/contracts/course'
import { isFinished } from '@/components/study/rules/sections'

export interface ListeningRules {
  /** Faces are checked in the course's videos. */
  courseFaceOpen: boolean
  /** Skip status of the questions, by section. */
  exerciseMap: Readonly<Record<string, number | undefined>>
}

const plays = ({ sectionType }: CourseSection) => sectionType === 5 || sectionType === 6
/** An unfinished video with checks or questions has to be watched. */
const mustBeWatched = (section: CourseSection, hasChecks: boolean) =>
  section.sectionType === 6 && !isFinished(section) && hasChecks

/** The part of the course that can be listened to: sound, video and documents that are read out. */
export function listenable(
  chapters: readonly CourseChapter[],
  { courseFaceOpen, exerciseMap }: ListeningRules,
): CourseChapter[] {
  const isHeard = (section: CourseSection) =>
    ((section.sectionType === 1 && Boolean(section.convertFileId)) || plays(section)) &&
    !mustBeWatched(section, courseFaceOpen || Boolean(section.exerciseCount && exerciseMap[section.id]))
  return chapters
    .map((chapter) => ({ ...chapter, courseChapterSections: chapter.courseChapterSections.filter(isHeard) }))
    .filter(({ courseChapterSections }) => courseChapterSections.length)
}

/** Whether the list of what can be listened to has a section; sound and video alone make no such list. */
export function hasListeningForm(section: CourseSection, hasReadOut: boolean, courseFaceOpen: boolean): boolean {
  if (mustBeWatched(section, courseFaceOpen || Boolean(section.exerciseCount))) return false
  return Boolean(section.convertFileId) || (plays(section) && hasReadOut)
}
