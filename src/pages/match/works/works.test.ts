/*
 * Checks what a comment may contain and how it is sent, then which actions a member gets for a
 * work. Both parts call plain functions on made-up data, so no page is opened.
 */
import { expect, test } from 'vitest'
import type { WorkDetail } from '../shared/match.types'
import { asComment, mistakeIn } from './replyText'
import { actionsFor } from './worksRights'

const text = (length: number) => '好'.repeat(length)
// The closing line break is cut before counting, so 3000 characters and a break still pass.
test.each([
  ['blanks', ' \n', 'mrl.105195'],
  ['all that fits, and the editor’s own line break', `${text(3000)}\n`, undefined],
  ['one more', `${text(3001)}\n`, 'mrl.1065793'],
  ['an emoji', 'a😀', 'mrl.1065564'],
])('a comment of %s', (_, said, mistake) => expect(mistakeIn(said)).toBe(mistake))
test('what is typed arrives as it was typed, not as markup', () => {
  // The angle bracket is escaped, the inner break becomes markup and the last one is dropped.
  expect(asComment('温度<b 时停机\n再检查\n')).toBe('温度&lt;b 时停机<br>再检查')
})

const open = { requireJudges: 1, requireAudience: 1, requireVoteFlag: 1 }
/**
 * `more` is spread last and can replace any field, the stage included.
 */
const work = (more: object = {}, stage: object = open) =>
  ({ id: '1', name: 'A', processWorks: { id: '2', review: 1 }, competitionProcess: stage, ...more }) as WorkDetail
/**
 * Puts each action into a short text, so that order and flags are compared together.
 */
const kinds = (...given: Parameters<typeof actionsFor>) =>
  actionsFor(...given).map(
    ({ kind, isDone, isDisabled }) => `${kind}${isDone ? ' done' : ''}${isDisabled ? ' off' : ''}`,
  )
test('judges score, all others are the audience; nobody does so for their own work or after the end', () => {
  expect(kinds(work(), { isJury: true })).toEqual(['jury'])
  // A score of 0 counts as given; only a missing one leaves the action undone.
  expect(kinds(work(), { isJury: true, score: 0 })).toEqual(['jury done'])
  expect(kinds(work({}, { ...open, requireJudges: 0 }), { isJury: true })).toEqual(['audience'])
  expect(kinds(work(), { isJury: false })).toEqual(['audience', 'vote'])
  expect(kinds(work({ hasVoted: true, memberScoreRecord: { score: 800 } }), { isJury: false })).toEqual([
    'audience done',
    'vote done off',
  ])
  expect(kinds(work({ isOwn: true }), { isJury: false })).toEqual(['audience off', 'vote off'])
  expect(kinds(work({}, { ...open, isFinish: 1 }), { isJury: false })).toEqual([])
})
