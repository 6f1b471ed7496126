import { shallowRef, type Component } from 'vue'
import { onSessionChange } from '@/common/identity/forget'
import type { CourseChapter, CourseSection } from '@/contracts/course'

/** Skip status of the questions in a video, by section. */
export type ExerciseMap = Record<string, number | undefined>

/** What a section is heard from, and where the words stand that are spoken. */
export type SectionSound = Required<Pick<CourseSection, 'mp3Url'>> & Pick<CourseSection, 'jsonUrl'>

/** What the open course gives to the page that plays all of it as sound. The course waits beneath, with its rules and its study socket. */
export interface ListeningCourse {
  courseId: string
  preview: boolean
  frompage?: string
  /** It may be studied now, here and as sound. */
  isOpen: () => boolean
  /** Faces are checked in its videos. */
  hasFaceChecks: () => boolean
  /** Its own player closes, so that nothing is counted twice. */
  rest: () => void
  /** What of it can be listened to. */
  chapters: (exerciseMap: ExerciseMap) => CourseChapter[]
  /** Message key of the rule that still keeps a section closed. */
  heldBackBy: (section: CourseSection) => string | undefined
  findSound: (section: CourseSection) => Promise<SectionSound>
  register: () => Promise<void>
  catalogue: Component
}

/** A page that was opened by its address, or loaded anew, finds none. */
export const listeningCourse = shallowRef<ListeningCourse>()
onSessionChange(() => (listeningCourse.value = undefined))
