import { dispatch } from '@/common/dispatch'
import type { CourseSection } from '@/contracts/course'
import type { DocumentProgress } from './useDocumentProgress'

/** Counts a section that is read in a viewer of the phone. */
export interface ReadingClock {
  /** The app goes to the background, and may not come back. */
  rest: () => void | Promise<void>
  goOn: () => void | Promise<void>
  /** The container asks to write down what there is. */
  tell?: () => void
  end: () => Promise<void>
}

/** The service counts from the opening of a log to its last commit: after a rest a new log begins. */
export function serviceClock({ id }: Pick<CourseSection, 'id'>, { commitEpubProgress, setTimer, cleanTimer }: DocumentProgress): ReadingClock {
  let isOver = false
  setTimer()
  return {
    rest() {
      cleanTimer()
      return commitEpubProgress()
    },
    async goOn() {
      await dispatch('startProgress', id)
      if (!isOver) setTimer()
    },
    tell: () => void commitEpubProgress(),
    end() {
      isOver = true
      cleanTimer()
      return commitEpubProgress(true)
    },
  }
}

/** Without a network the phone keeps the seconds until they can be told. */
export function phoneClock({ id, courseId, resourceId }: Pick<CourseSection, 'id' | 'courseId' | 'resourceId'>): ReadingClock {
  let read = 0
  let since: number | undefined = Date.now()
  const rest = () => {
    if (since) read += Date.now() - since
    since = undefined
  }
  return {
    rest,
    goOn: () => void (since ??= Date.now()),
    async end() {
      rest()
      const seconds = Math.round(read / 1000)
      if (!seconds) return
      // The phone's database is heavy, and seldom needed here.
      const [{ addStudy }, { sendWhenOnline }] = await Promise.all([import('@/bridge/offline/study'), import('@/bridge/offline/upload')])
      await addStudy({ id, courseId, resourceId, type: 'course' }, { seconds, lessonLocation: '0', resourceTotalTime: '0' })
      sendWhenOnline()
    },
  }
}
