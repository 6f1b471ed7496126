import { tipsMap } from '@/common/format/tips'
import type { CourseChapter, CourseSection } from '@/contracts/course'
import type { PlayerConfig } from '@/contracts/players'
import { isMedia, isOwnMedia } from '@/components/study/rules/courseRule'
import { isBlocking } from '@/components/study/rules/sections'

/** A section that has ended, and what comes after it. */
export interface PositionInfo {
  curchapter: CourseChapter
  cursection: CourseSection
  nextchapter?: CourseChapter
  nextsection?: CourseSection
  isLastCourseware?: boolean
  /** Of the subject; empty without one. */
  hasNextCourse?: string
}

/** Only sound and video follow by themselves, or what `follows` says; at the end of a chapter, the first medium of the next one. Nothing: the way on is the member's choice. */
export function playPositonCaculate(
  chapters: readonly CourseChapter[],
  chapterId: string,
  sectionId: string | undefined,
  nextCourse = '',
  follows = ({ sectionType }: CourseSection) => isOwnMedia(sectionType),
): PositionInfo | undefined {
  const at = chapters.findIndex(({ id }) => id === chapterId)
  const curchapter = chapters[at]
  const sections = curchapter?.courseChapterSections ?? []
  // By its id: a video may stand twice.
  const place = sections.findIndex(({ id }) => id === sectionId)
  const cursection = sections[place]
  if (!curchapter || !cursection) return undefined
  const after = sections[place + 1]
  if (after) return follows(after) ? { curchapter, cursection, nextchapter: curchapter, nextsection: after } : undefined
  const nextchapter = chapters[at + 1]
  if (!nextchapter) return { curchapter, cursection, isLastCourseware: true, hasNextCourse: nextCourse }
  const nextsection = nextchapter.courseChapterSections.find(({ sectionType }) => isMedia(sectionType))
  return nextsection && { curchapter, cursection, nextchapter, nextsection }
}

export const isHeldHere = ({ cursection, curchapter }: PositionInfo): boolean => isBlocking(cursection, curchapter)
export const hasEndedAll = ({ isLastCourseware, hasNextCourse }: PositionInfo): boolean =>
  Boolean(isLastCourseware && !hasNextCourse)

const DEFAULT_TIME = 10

/** The member's own switch stands before the company's. */
export function autoCutOf(
  { autoCut }: PlayerConfig,
  own = localStorage.getItem('autoCut'),
): { isOn: boolean; time: number } {
  return { isOn: Number(own ?? autoCut?.open) === 1, time: Number(autoCut?.time) || DEFAULT_TIME }
}

export interface EndDialog {
  /** Message keys. */
  text: string
  confirm: string
  /** Seconds until the next one starts by itself; 0: it doesn't. */
  countdown: number
  /** What the phone's own player is told; it doesn't know of blocked sections. */
  isOpenTimer: boolean
}

const CLOSE = 'mrl.105052'

export function endDialog(
  position: PositionInfo | undefined,
  { isOn, time }: { isOn: boolean; time: number },
): EndDialog {
  const isOver = !position || hasEndedAll(position)
  const isHeld = Boolean(position && isHeldHere(position))
  const isOpenTimer = isOn && !isOver
  return {
    text: isHeld ? 'mrl.303396753489661952' : position && isOver ? 'mrl.252677964100145152' : 'mrl.252347449828577280',
    confirm: isHeld || isOver ? CLOSE : tipsMap.nextSection,
    countdown: isOpenTimer && !isHeld ? time : 0,
    isOpenTimer,
  }
}
