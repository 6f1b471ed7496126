import type { CourseChapter, CourseSection } from '@/contracts/course'
import { isOwnMedia, sectionTypes } from '@/components/study/rules/courseRule'
import { isFinished } from '@/components/study/rules/sections'

export interface ListeningRules {
  /** Faces are checked in the course's videos. */
  courseFaceOpen: boolean
  /** Skip status of the questions, by section. */
  exerciseMap: Readonly<Record<string, number | undefined>>
}

/** An unfinished video with checks or questions has to be watched. */
const mustBeWatched = (section: CourseSection, hasChecks: boolean) =>
  section.sectionType === sectionTypes.mp4 && !isFinished(section) && hasChecks

/** The part of the course that can be listened to: sound, video and documents that are read out. */
export function listenable(
  chapters: readonly CourseChapter[],
  { courseFaceOpen, exerciseMap }: ListeningRules,
): CourseChapter[] {
  const isHeard = (section: CourseSection) =>
    ((section.sectionType === sectionTypes.pdf && Boolean(section.convertFileId)) || isOwnMedia(section.sectionType)) &&
    !mustBeWatched(section, courseFaceOpen || Boolean(section.exerciseCount && exerciseMap[section.id]))
  return chapters
    .map((chapter) => ({ ...chapter, courseChapterSections: chapter.courseChapterSections.filter(isHeard) }))
    .filter(({ courseChapterSections }) => courseChapterSections.length)
}

/** Whether the list of what can be listened to has a section; sound and video alone make no such list. */
export function hasListeningForm(section: CourseSection, hasReadOut: boolean, courseFaceOpen: boolean): boolean {
  if (mustBeWatched(section, courseFaceOpen || Boolean(section.exerciseCount))) return false
  return Boolean(section.convertFileId) || (isOwnMedia(section.sectionType) && hasReadOut)
}
