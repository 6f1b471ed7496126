/*
 * Checks the pure parts of the battle pages without a browser or a service: how points and
 * experience are shared out, which lines the rules show, how time left is worded, and which
 * portraits are replaced.
 */
import { expect, test, vi } from 'vitest'
import { mergeLocaleMessage, t } from '@/common/i18n/i18n'
import { checkIsDefaultSrc, getPkAvatar } from './avatars'
import type { PkCompetitionDetail, PkPointsRule } from './battle.types'
import { calcRemindTime, rewardLines, rewardText } from './ruleLines'
import { PART, settle, WIN } from './settle'

/**
 * The win rule takes the values under test, while taking part is fixed at 1 point.
 */
const rules = (score: number | null, num: number | null): PkPointsRule[] => [
  { ruleKey: WIN, ruleScore: score, ruleNum: num },
  { ruleKey: PART, ruleScore: 1, ruleNum: 0 },
]

test.each([
  [3, 2, [5, 10], [1, 2]],
  [1, 2, [1, 2], [5, 10]],
  [3, 3, [1, 2], [1, 2]],
])('%i against %i right answers', (initiator, opponent, first, second) => {
  // With 3 against 2 the winner gets 5 points and 10 experience, the loser 1 and 2. A draw gives
  // both sides the loser's share.
  const { initiatorInfo, opponentInfo } = settle(
    { initiatorInfo: { rightCount: initiator }, opponentInfo: { rightCount: opponent } },
    rules(5, 0),
    { winnerExp: 10, loserExp: 2 },
  )
  expect([initiatorInfo, opponentInfo].map(({ integral, experience }) => [integral, experience])).toEqual([
    first,
    second,
  ])
})

test('without rules nobody gets anything', () => {
  // The opponent has no rightCount at all, and still has to come out with a number.
  const sides = settle({ initiatorInfo: { rightCount: 1 }, opponentInfo: {} }, [])
  expect(sides).toMatchObject({ initiatorInfo: { integral: 0, experience: 0 }, opponentInfo: { integral: 0 } })
})

test('each line of the rules tells what is set, and is missing where nothing is', () => {
  const keys = (rule: PkPointsRule[], competitionConfig: PkCompetitionDetail['competitionConfig']) =>
    rewardLines({ id: '', name: '', gameSection: { answerTime: 9, questionNum: 5 }, competitionConfig }, rule)
  expect(keys(rules(5, 3), { winnerExp: 10, loserExp: 2 })).toEqual(
    ['973713997271040', '974013860646912', '976262817091584', '976740275687424', '977334453374976'].map((key) =>
      t(`mrl.289${key}`),
    ),
  )
  // Leaves out the first line and looks at the three after it, where a score of 0 and a missing
  // winnerExp change the text.
  expect(keys(rules(0, 3), { loserExp: 2 }).slice(1, 4)).toEqual(
    ['974418636148736', '976262817091584', '977137363030016'].map((key) => t(`mrl.289${key}`)),
  )
  expect(keys([], {})).toHaveLength(2)
  mergeLocaleMessage('zh_cn', { 'mrl.inBrackets': '（{0}）' })
  expect(rewardText({ id: '', name: '', competitionConfig: { winnerExp: 10 } }, rules(5, 3))).toMatch(/\+ 10 .*（.+）$/)
  expect(rewardText({ id: '', name: '' }, rules(0, 3))).toBe('')
})

test('the time left counts the hour or day that has begun', () => {
  // The clock has to stand still, or the moment between the two readings of it would shift the
  // result. 5.5 hours become 6h, and 30 hours are 1.25 days and become 2d.
  vi.useFakeTimers({ now: 1_700_000_000_000 })
  mergeLocaleMessage('zh_cn', { 'mrl.289978021706862592': '{num}h', 'mrl.289978165340803072': '{num}d' })
  const left = (hours: number) => calcRemindTime(Date.now() + hours * 3_600_000)
  expect([left(5.5), left(30), left(-30), calcRemindTime(null)]).toEqual(['6h', '2d', t('mrl.game.isOver'), ''])
  // Gives the real clock back to the tests that follow.
  vi.useRealTimers()
})

test.each([
  ['https://x/default_3.png', true],
  ['a_2.png/b_6.png?x', true],
  ['https://x/face_7.png', false],
  ['https://x/face.png', false],
  ['', false],
])('%j names a face of the app: %s', (address, isOwn) => {
  expect(checkIsDefaultSrc(address)).toBe(isOwn)
  // An address that names no face comes back unchanged, the empty one too. With two numbers in it
  // the last counts: "a_2.png/b_6.png?x" means face 6.
  expect(getPkAvatar(address) === address).toBe(!isOwn)
})
