/** What a position asks its holders to learn. */
export const COURSE = 1
export const SUBJECT = 2
export const HOMEWORK = 3
export const EXAM = 4

export interface PositionThing {
  businessId: string
  /** 1 course, 2 subject, 3 homework, 4 exam. */
  businessType: number
  /** 1: compulsory. */
  require?: number
  finishStatus?: number
}
interface Ordered {
  /** What it holds is studied in its order. */
  learnSequence?: number | boolean
}
interface Chapter extends Ordered {
  positionSections?: readonly PositionThing[] | null
}

/** Each kind numbers its states in its own way. */
const FINISHED: Record<number, number[]> = { [COURSE]: [2, 4], [SUBJECT]: [2, 4], [HOMEWORK]: [1, 3], [EXAM]: [1] }
export const isFinished = ({ businessType, finishStatus }: PositionThing): boolean =>
  Boolean(FINISHED[businessType]?.includes(finishStatus ?? 0))
const isOpenDuty = (thing: PositionThing) => Boolean(thing.require) && !isFinished(thing)

/** Key of the reason why something may not be opened yet: something compulsory comes first. */
export function whyClosed<T extends Chapter>(
  chapters: readonly T[],
  chapter: T,
  thing: PositionThing,
  { learnSequence }: Ordered,
): string | undefined {
  if (
    learnSequence &&
    chapters.slice(0, chapters.indexOf(chapter)).some(({ positionSections }) => positionSections?.some(isOpenDuty))
  )
    return 'mrl.197865'
  const things = chapter.positionSections ?? []
  return chapter.learnSequence && things.slice(0, things.indexOf(thing)).some(isOpenDuty) ? 'mrl.202494' : undefined
}
