interface Course { id: string; name: string; kind: string; minutes: number; isRequired?: boolean }

const courses: Course[] = [
  { id: '1', name: 'mrl.dev.course1', kind: 'course', minutes: 30, isRequired: true },
  { id: '2', name: 'mrl.dev.course2', kind: 'subject', minutes: 45 },
  { id: '3', name: 'mrl.dev.course3', kind: 'exam', minutes: 20 },
]

/** Stands in for a request: a page's own ones lie in its `<area>.api.ts`. */
export const askForCourses = (isLearning: boolean): Promise<Course[]> => new Promise((answer) => setTimeout(() => answer(isLearning ? courses : []), 400))
