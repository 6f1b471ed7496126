/*
 * Turns the result and the counts of a practice into the figures shown for it: attempts left, win
 * or not, accuracy and time.
 */
import { ratioOf } from '@/components/questions/practise/judge'
import { t } from '@/common/i18n/i18n'
import { fullClock } from '@/common/format/durations'
import { LEFT_NAMES } from '../shared/practiceRules'
import type { PostAnswerResult, PostAnswerSheet } from './paper'

/** How often the member may still try; nothing where there is no limit. */
export function tipOf(practiceType: number, { num, residueNum = 0 }: PostAnswerResult): string {
  // The loose comparison catches null and undefined, while a `num` of 0 still counts as a limit.
  if (num == null) return ''
  return residueNum
    ? `${t(LEFT_NAMES[practiceType] ?? '')} ${residueNum} ${t('mrl.334188851092393984')}`
    : t('mrl.333384775710674944')
}
export const isUsedUp = ({ num, residueNum }: PostAnswerResult): boolean => num != null && !residueNum

export const isWin = ({ wrongNum, unAnswerNum }: PostAnswerSheet): boolean => !wrongNum && !unAnswerNum
export function accuracy({ correctNum, wrongNum, unAnswerNum }: PostAnswerSheet): number {
  // Unanswered questions weigh like wrong ones: 3 right, 1 wrong and 1 unanswered are passed on as
  // 3 of 5.
  return ratioOf(correctNum, correctNum + wrongNum + unAnswerNum)
}
/** Whole days fall away. */
export const timeUsed = (milliseconds = 0): string =>
  milliseconds ? fullClock(Math.floor(milliseconds / 1000) % 86_400) : ''
