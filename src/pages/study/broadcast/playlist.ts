import { dispatch } from '@/common/dispatch'
import { whenRules } from '@/common/session/session'
import type { ExerciseMap, ListeningCourse } from '@/components/study/broadcast/listeningCourse'
import { isFinished } from '@/components/study/rules/sections'
import type { CourseChapter, CourseSection } from '@/contracts/course'

const VIDEO = 6

/** Whether the videos with questions let members drag ahead. */
export async function batchGetExercise(courseId: string, chapters: readonly CourseChapter[]): Promise<ExerciseMap> {
  const asking = chapters
    .flatMap(({ courseChapterSections }) => courseChapterSections)
    .filter((section) => section.sectionType === VIDEO && !isFinished(section) && section.exerciseCount)
  return Object.fromEntries(
    await Promise.all(
      asking.map(async ({ id, initSectionId: sectionId = id }) => {
        const [exercise] = await dispatch('getExerciseList', { courseId, sectionId })
        return [id, exercise?.skipStatus] as const
      }),
    ),
  )
}

/** The sections that can be heard, in the order of the course. */
export async function getChapters(
  course: ListeningCourse,
  all: readonly CourseChapter[],
): Promise<{ broastChapters: CourseSection[]; exerciseMap: ExerciseMap }> {
  // They say whether faces are checked.
  const [exerciseMap] = await Promise.all([batchGetExercise(course.courseId, all), whenRules()])
  const broastChapters = course
    .chapters(exerciseMap)
    .flatMap(({ id, courseChapterSections }) =>
      courseChapterSections.map((section) => Object.assign(section, { chapterId: id })),
    )
  return { broastChapters, exerciseMap }
}

/** Where it begins: at the section that was asked for, else at the first one that is open and not finished. */
export function firstToHear(
  { heldBackBy }: Pick<ListeningCourse, 'heldBackBy'>,
  list: readonly CourseSection[],
  sectionId?: string,
): number {
  const isOpen = (section: CourseSection) => !heldBackBy(section)
  const tries = [
    (section: CourseSection) => section.id === sectionId && isOpen(section),
    (section: CourseSection) => !isFinished(section) && isOpen(section),
    isOpen,
  ]
  return tries.map((fits) => list.findIndex(fits)).find((at) => at >= 0) ?? -1
}
