import { isFinished } from '@/components/study/rules/sections'
import type { SubjectChapter, SubjectInfo, SubjectSection } from '@/contracts/subject'

export const isDone = ({ progress }: Pick<SubjectSection, 'progress'>): boolean => isFinished(progress ?? {})
const isOpen = (section: SubjectSection) => section.required === 1 && !isDone(section)

/** Whether nothing required is left in the chapters before this one. */
export function checkChapter(chapters: readonly SubjectChapter[], chapter: Pick<SubjectChapter, 'id'>): boolean {
  const at = chapters.findIndex(({ id }) => id === chapter.id)
  return !chapters
    .slice(0, at < 0 ? undefined : at)
    .some(({ courseChapterSections }) => courseChapterSections.some(isOpen))
}

/** Whether nothing required is left before this very section: links have no resource, and a course may stand twice. */
export function checkSection(
  section: Pick<SubjectSection, 'id'>,
  { courseChapterSections: all }: SubjectChapter,
): boolean {
  const at = all.findIndex(({ id }) => id === section.id)
  return !all.slice(0, at < 0 ? undefined : at).some(isOpen)
}

/** Why the order of a subject keeps a section closed: the message key of its rule. */
export const heldBackBy = (
  { learnSequence, subjectChapters }: Pick<SubjectInfo, 'learnSequence' | 'subjectChapters'>,
  section: SubjectSection,
  chapter: SubjectChapter,
): string =>
  learnSequence === 1 && !checkChapter(subjectChapters, chapter)
    ? 'mrl.103430'
    : chapter.learnSequence === 1 && !checkSection(section, chapter)
      ? 'mrl.103431'
      : ''
