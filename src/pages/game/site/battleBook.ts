import { fromNow, type Company, makeId, say } from '~/local/site/types'
import { makeQuestions, type SiteQuestion } from './questions'

export const ROBOT = 'robot'
export interface BattleAnswer {
  answer: string
  isRight: boolean
}
export interface Battle {
  id: string
  gameId: string
  /** 0 with a friend, 1 with anybody, 2 once more. */
  kind: number
  /** Who opened it, and who came in. */
  sides: [string, string?]
  /** Nobody can come in any more. */
  isClosed?: boolean
  left: Set<string>
  finished: Set<string>
  /** By member, then by question. */
  answers: Map<string, Map<string, BattleAnswer>>
  questions: SiteQuestion[]
  /** Somebody has been told of it and is on the way. */
  promisedUntil: number
  /** Of a battle once more: the one before, and who asks for it. */
  before?: string
  asked: Set<string>
}

const DAY = 86_400_000
export const makeBattleBook = (_: Company) => ({
  battles: [] as Battle[],
  /** Members on the line, with how many phones. */
  online: new Map<string, number>(),
  /** How often they have come. */
  visits: new Map<string, number>(),
  /** The company may change all of it while members play. */
  games: [0, 1, 2].map((n) => ({
    id: makeId('pk game', n),
    status: n === 2 ? 5 : 1,
    endTime: fromNow((n === 2 ? -1 : 9 - n * 4) * DAY),
    answerTime: 15,
    questionNum: n ? 3 : 5,
    winnerExp: 10,
    loserExp: 2,
    /** 2: the member is asked before a robot takes the other side. */
    matchType: 2,
  })),
  points: { win: 5, part: 1 },
})
export type BattleBook = ReturnType<typeof makeBattleBook>
export type PkGame = BattleBook['games'][number]

export const nameOf = (book: BattleBook, game: PkGame): string =>
  [
    say('总装车间知识对战', 'Battle of the assembly hall'),
    say('安全生产对战赛', 'Safety battle'),
    say('去年的对战赛', "Last year's battle"),
  ][book.games.indexOf(game)]!

export function openBattle(
  { battles, games }: BattleBook,
  { gameId, kind, memberId, before }: { gameId: string; kind: number; memberId: string; before?: string },
): Battle {
  const id = makeId('battle', battles.length)
  const battle: Battle = {
    id,
    gameId,
    kind,
    sides: [memberId],
    left: new Set(),
    finished: new Set(),
    answers: new Map(),
    questions: makeQuestions(`battle ${id}`, games.find((game) => game.id === gameId)!.questionNum),
    promisedUntil: 0,
    before,
    asked: new Set(),
  }
  battles.push(battle)
  return battle
}

export const otherOf = ({ sides }: Battle, memberId: string): string | undefined =>
  sides.find((side) => side !== undefined && side !== memberId)
export const isIn = ({ sides }: Battle, memberId: string): boolean => sides.includes(memberId)
/** Whether the member still has a part in it. */
export const isPlaying = (battle: Battle, memberId: string): boolean =>
  isIn(battle, memberId) && !battle.isClosed && !battle.left.has(memberId) && !battle.finished.has(memberId)
export const rightCountOf = ({ answers }: Battle, memberId: string): number =>
  [...(answers.get(memberId)?.values() ?? [])].filter(({ isRight }) => isRight).length
