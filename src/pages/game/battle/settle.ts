/*
 * Works out the points and experience of both sides from their counts of right answers. The keys
 * and ruleOf also serve ruleLines, so the announced points and those given here come from the same
 * rules.
 */
import type { PkCompetitionDetail, PkPlayer, PkPlayers, PkPointsRule } from './battle.types'

export const WIN = 'exam_competition_win_victory'
export const PART = 'exam_competition_participation'
export const ruleOf = (rules: readonly PkPointsRule[], key: string): PkPointsRule | undefined =>
  rules.find(({ ruleKey }) => ruleKey === key)

const right = ({ rightCount = 0 }: PkPlayer) => rightCount

/** What a battle brings both sides; of a draw both get what taking part is worth. */
export function settle(
  { initiatorInfo, opponentInfo }: PkPlayers,
  rules: readonly PkPointsRule[],
  { winnerExp = 0, loserExp = 0 }: NonNullable<PkCompetitionDetail['competitionConfig']> = {},
): PkPlayers {
  const reward = (own: PkPlayer, other: PkPlayer): PkPlayer => {
    // Strictly more: at 3 to 3 this is false for both, so each gets the points for taking part and
    // loserExp.
    const hasWon = right(own) > right(other)
    return {
      ...own,
      rightCount: right(own),
      integral: ruleOf(rules, hasWon ? WIN : PART)?.ruleScore ?? 0,
      experience: hasWon ? winnerExp : loserExp,
    }
  }
  return { initiatorInfo: reward(initiatorInfo, opponentInfo), opponentInfo: reward(opponentInfo, initiatorInfo) }
}
