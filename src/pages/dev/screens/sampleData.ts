/*
 * Gives the sample screens data from memory, with each answer delayed by 400 ms so that loading
 * states can be seen. The paged list, the single course and the change of `isKept` share one
 * array, so a change made on one screen shows on the next request of another. It lasts until the
 * module is loaded anew.
 */
import { t } from '@/common/i18n/i18n'

interface Course {
  id: string
  name: string
  kind: string
  minutes: number
  isRequired?: boolean
}

const courses: Course[] = [
  { id: '1', name: 'mrl.dev.course1', kind: 'course', minutes: 30, isRequired: true },
  { id: '2', name: 'mrl.dev.course2', kind: 'subject', minutes: 45 },
  { id: '3', name: 'mrl.dev.course3', kind: 'exam', minutes: 20 },
]

/** Stands in for a request: a page's own ones lie in its `<area>.api.ts`. */
export const askForCourses = (isLearning: boolean): Promise<Course[]> =>
  new Promise((answer) => setTimeout(() => answer(isLearning ? courses : []), 400))

export const KINDS = [
  ['course', 'mrl.dev.courses'],
  ['subject', 'mrl.dev.subjects'],
  ['exam', 'mrl.dev.exams'],
] as const
export interface KeptCourse extends Course {
  isKept: boolean
}
interface Question {
  page: number
  pageSize: number
  text: string
  isKept: boolean
  kind: string
}

/**
 * The id must equal the place in the array, because keepCourse and askForCourse use it as the
 * index.
 */
const shelf: KeptCourse[] = Array.from({ length: 60 }, (_, n) => ({
  ...courses[n % courses.length]!,
  id: String(n),
  minutes: 10 + n,
  isKept: false,
}))
const later = <Answer>(answer: () => Answer): Promise<Answer> =>
  new Promise((done) => setTimeout(() => done(answer()), 400))

export const askForPage = ({
  page,
  pageSize,
  text,
  isKept,
  kind,
}: Question): Promise<{ items: KeptCourse[]; recordCount: number }> =>
  later(() => {
    // An empty text, a false isKept and an empty kind each let every course through.
    const found = shelf.filter(
      (course) => t(course.name).includes(text) && (!isKept || course.isKept) && (!kind || course.kind === kind),
    )
    // Pages count from 1: page 2 with a size of 20 takes places 20 to 39. The items are copies, so
    // a screen can't change the shelf by accident.
    return {
      items: found.slice((page - 1) * pageSize, page * pageSize).map((course) => ({ ...course })),
      recordCount: found.length,
    }
  })
export const keepCourse = (id: string, isKept: boolean): Promise<void> =>
  later(() => void (shelf[Number(id)]!.isKept = isKept))
export const askForCourse = (id: string): Promise<KeptCourse> => later(() => ({ ...shelf[Number(id)]! }))
