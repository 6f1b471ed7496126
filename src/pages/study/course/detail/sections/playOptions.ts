import type { CourseSection, SectionPlayOptions } from '@/contracts/course'
import type { FaceCheckGatherHour } from '@/contracts/players'
import { isFinished } from '@/components/study/rules/sections'

export const emptyOptions = (): SectionPlayOptions => ({ url: '', type: '', name: '', id: '', location: '0', size: 0 })

/** The place in the course that the page was opened at. */
export interface StartPlace {
  attachmentId?: string
  startPosition?: number | string
}

const VIDEO = 6
const HANDED_IN = 6

export const startsAt = (
  { attachmentId, startPosition }: StartPlace,
  section: CourseSection,
): number | string | undefined => (attachmentId && attachmentId === section.attachmentId ? startPosition : undefined)

/** A face check that was failed or waits for its audit is taken again, from the check before it. */
export function startBeforeCheck(points: readonly FaceCheckGatherHour[]): number | undefined {
  const open = points.findIndex(({ auditStatus }) => [1, 3].includes(Number(auditStatus)))
  return open < 0 ? undefined : (points[open - 1]?.gatherHour ?? 0)
}

/** Whether a video may go on as sound alone: not as long as it must be watched. */
export function offersSound(
  section: CourseSection,
  { hasSound, hasFaceChecks = false, skipStatus }: { hasSound: boolean; hasFaceChecks?: boolean; skipStatus?: number },
): boolean {
  const hasQuestions = Boolean(section.exerciseCount && skipStatus)
  const mustBeWatched = !isFinished(section) && (hasFaceChecks || hasQuestions)
  return section.sectionType === VIDEO && hasSound && !mustBeWatched
}

interface Opening {
  courseId: string
  place?: StartPlace
  /** Face checks join here: the points of an unfinished video at which they come. */
  checkPoints?: readonly FaceCheckGatherHour[]
}

/** What a section is played with: what its opener found, and what the section says itself. */
export function playOptions(
  found: Partial<SectionPlayOptions>,
  section: CourseSection,
  { courseId, place = {}, checkPoints = [] }: Opening,
): SectionPlayOptions {
  const {
    name,
    id,
    lessonLocation = 0,
    changeDurationTime = 0,
    resourceId,
    subFileId,
    subfileName,
    aloneSpeed,
    sectionType,
    guideStudyFlag,
    exerciseCount,
    finishStatus,
  } = section
  // Faces and questions hold a section to its course until it is finished.
  const isHeld = !isFinished(section) && finishStatus !== HANDED_IN && Boolean(checkPoints.length || exerciseCount)
  return {
    ...emptyOptions(),
    ...found,
    name,
    id,
    courseId,
    changeDurationTime,
    subFileId,
    subfileName,
    aloneSpeed,
    attachmentId: found.attachmentId ?? resourceId,
    location: startBeforeCheck(checkPoints) ?? (isHeld ? undefined : startsAt(place, section)) ?? lessonLocation,
    showBarrageBtn: sectionType === VIDEO && Boolean(guideStudyFlag),
    hasBarrage: false,
  }
}
