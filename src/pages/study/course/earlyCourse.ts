import { dispatch } from '@/common/dispatch'
import { useLoginStore } from '@/common/stores/login/login.store'
import { makeHandOver } from '@/components/study/handOver'
import type { CourseInfo } from '@/contracts/course'

type Source = {
  courseId: string
  type?: string | number
  isRequired?: string | number
  sourceId?: string
  isPerview?: true
  resourcesPlat?: true
}

/** The course, with the rule by which its study counts. */
export async function askForCourse(source: Source): Promise<CourseInfo> {
  // Nobody counts what a guest looks at.
  const rule = useLoginStore().isLogin
    ? dispatch(source.resourcesPlat ? 'getOldCourseRule' : 'getCourseRule')
    : undefined
  const [course] = await Promise.all([dispatch('getCourseInfo', source), rule])
  return course
}

const early = makeHandOver<Promise<CourseInfo>>()

/** One that is opened by its address is asked for while the code of its page is still on the way. */
export function askEarly(): void {
  const [path = '', query] = location.hash.split('?')
  const courseId = /^#\/study\/course\/detail\/([^/]+)$/.exec(path)?.[1]
  if (!courseId) return
  const { params } = (history.state ?? {}) as { params?: Record<string, string> }
  const { type, isRequired, sourceId } = { ...params, ...Object.fromEntries(new URLSearchParams(query)) } as Record<
    string,
    string | undefined
  >
  const answer = askForCourse({ courseId, type, isRequired, sourceId })
  // The page tells what went wrong.
  answer.catch(() => undefined)
  early.give(courseId, answer)
}

export const takeEarly = early.take
