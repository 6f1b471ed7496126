import { shallowRef, type Component } from 'vue'
import { onSessionChange } from '@/common/identity/forget'
import type { CourseChapter, CourseSection } from '@/contracts/course'

/** Skip status of the questions in a video, by section. */
export type ExerciseMap = Record<string, number | undefined>

/** What a section is heard from, and where the words stand that are spoken. */
export type SectionSound = Required<Pick<CourseSection, 'mp3Url'>> & Pick<CourseSection, 'jsonUrl'>

/** What the open course gives to the pages over it, so that all of it can be heard. It waits beneath, with its rules and its study socket. */
export interface ListeningCourse {
  courseId: string
  /** Nothing is counted. */
  preview: boolean
  /** The section can be heard as one of many. */
  hasConvert: (section: Partial<CourseSection> | undefined) => boolean
  /** Opens the page that plays the course as sound, at this section. */
  toBroast: (section: Partial<CourseSection> | undefined) => Promise<void>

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

/** The course in the stores. After a reload there is none until its page is open. */
export const listeningCourse = shallowRef<ListeningCourse>()
onSessionChange(() => (listeningCourse.value = undefined))
