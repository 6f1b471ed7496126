/*
 * Turns a competition and its points rules into translated text: a list of lines on how a battle
 * goes, the time left, and a short reward for winning. Points come from the rules by key,
 * experience from the competition's own settings. A reward that is missing or zero is left out of
 * the text.
 */
import { now } from '@/common/clock'
import { readTime } from '@/common/format/time'
import { counted } from '@/common/format/shownTimes'
import { t } from '@/common/i18n/i18n'
import type { PkCompetitionDetail, PkPointsRule } from './battle.types'
import { PART, ruleOf, WIN } from './settle'

/** Texts for both values, for the first alone and for the second alone; none, no line. */
function lineOf(
  [first, second]: [unknown, unknown],
  [both, firstOnly, secondOnly]: [string, string, string],
  [firstName, secondName]: [string, string],
): string[] {
  if (first && second) return [t(both, { [firstName]: first, [secondName]: second })]
  if (first) return [t(firstOnly, { [firstName]: first })]
  // The second value goes in as `num` when it stands alone, whatever secondName says: the loser's
  // experience is `num1` in the joint text, but `num` here.
  return second ? [t(secondOnly, { num: second })] : []
}

/** How a battle goes and what it brings, a line each. */
export function rewardLines(
  { gameSection, competitionConfig }: PkCompetitionDetail,
  rules: readonly PkPointsRule[],
): string[] {
  const points = (key: string): [unknown, unknown] => {
    const rule = ruleOf(rules, key)
    return [rule?.ruleScore, rule?.ruleNum]
  }
  // A time of 0 falls back to 10 just like a missing one, while a question number of 0 is shown as
  // it is.
  return [
    t('mrl.289973713997271040', { time: gameSection?.answerTime || 10 }),
    ...lineOf(
      points(WIN),
      ['mrl.289974013860646912', 'mrl.289974243570094080', 'mrl.289974418636148736'],
      ['score', 'num'],
    ),
    ...lineOf(
      points(PART),
      ['mrl.289974658411925504', 'mrl.289976262817091584', 'mrl.289976477225717760'],
      ['score', 'num'],
    ),
    ...lineOf(
      [competitionConfig?.winnerExp, competitionConfig?.loserExp],
      ['mrl.289976740275687424', 'mrl.289976972430413824', 'mrl.289977137363030016'],
      ['num', 'num1'],
    ),
    t('mrl.289977334453374976', { num: gameSection?.questionNum ?? '' }),
  ].map(counted)
}

const HOUR = 3_600_000
/** Time left; empty where there is no end. */
export function calcRemindTime(endTime: PkCompetitionDetail['endTime']): string {
  // No end, or one that readTime can't turn into a date, gives the empty text below.
  const end = endTime ? readTime(endTime)?.getTime() : undefined
  if (end === undefined) return ''
  const hours = (end - now()) / HOUR
  if (hours <= 0) return t('mrl.game.isOver')
  // Whatever has begun counts in full: half an hour left reads 1 and 23.5 hours read 24, then
  // exactly 24 hours read 2 days, as do 47.
  return hours < 24
    ? t('mrl.289978021706862592', { num: Math.trunc(hours) + 1 })
    : counted(t('mrl.289978165340803072', { num: Math.trunc(hours / 24) + 1 }))
}

/** What the winner gets: "胜利得 5 积分 + 10 经验（每日 3 次）". */
export function rewardText({ competitionConfig }: PkCompetitionDetail, rules: readonly PkPointsRule[]): string {
  const { ruleScore, ruleNum } = ruleOf(rules, WIN) ?? {}
  const { winnerExp } = competitionConfig ?? {}
  // A limit on the number of times says nothing without a reward, so ruleNum alone gives no text.
  if (!ruleScore && !winnerExp) return ''
  const points = ruleScore ? `${counted(t('mrl.289977540016214016', { num: ruleScore }))} ` : ''
  // Begins with a space in either case: after the plus sign, or after the lead text that is needed
  // only when no points stand before it.
  const experience = winnerExp ? `${ruleScore ? '' : t('mrl.299740118850342912')} ${winnerExp} ${t('mrl.104128')}` : ''
  const times = ruleNum ? t('mrl.inBrackets', [counted(t('mrl.289977758006775808', { num: ruleNum }))]) : ''
  // The plus sign appears only between two parts that aren't empty; trim takes off the space that
  // points leave at the end when they stand alone.
  return `${points}${points && experience && '+'}${experience}${times}`.trim()
}
