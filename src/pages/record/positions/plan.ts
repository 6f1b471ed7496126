/*
 * Works out how a position's plan is shown: the chapter open at first, the lock on each chapter,
 * and shortened texts. Both chapter functions look for `lessonLocation` among the sections'
 * `businessId`s.
 */
import { t } from '@/common/i18n/i18n'
import { isFinished } from '@/components/study/positions/order'
import type { PositionBasicInfo, PositionChapter } from './positions.api'

const sectionsOf = ({ positionSections }: PositionChapter) => positionSections ?? []

/** The chapter that stands open at first: where the member was last. */
export const activeChapter = (
  chapters: readonly PositionChapter[],
  { lessonLocation }: PositionBasicInfo,
): string | undefined =>
  (
    chapters.find((chapter) => sectionsOf(chapter).some(({ businessId }) => businessId === lessonLocation)) ??
    chapters[0]
  )?.id

/** Without an order nothing has a lock. */
export function lockOf(
  chapter: PositionChapter,
  { learnSequence, lessonLocation }: PositionBasicInfo,
): 'open' | 'closed' | undefined {
  if (!learnSequence) return undefined
  // One match is enough: the place last visited, or a single finished compulsory section. A
  // chapter without sections is therefore closed.
  return sectionsOf(chapter).some(
    (section) => section.businessId === lessonLocation || (section.require && isFinished(section)),
  )
    ? 'open'
    : 'closed'
}

/** "2分5秒" */
export const lengthOf = (seconds = 0): string =>
  `${Math.floor(seconds / 60)}${t('mrl.course.minute')}${seconds % 60 ? `${seconds % 60}${t('mrl.course.second')}` : ''}`.trimEnd()
/**
 * Ten characters stay whole; eleven become the first ten and three dots.
 */
export const cutName = (name = '', most = 10): string => (name.length > most ? `${name.slice(0, most)}...` : name)
