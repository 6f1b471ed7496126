import type { Socket } from 'socket.io'
import { bookPoints } from '~/local/site/points'
import type { SiteCall, SocketCall } from '~/local/site/types'
import { PART, settle, WIN } from '../battle/settle'
import { type Battle, type BattleBook, isPlaying, makeBattleBook, otherOf, rightCountOf, ROBOT } from './battleBook'
import { bookExperience } from './experience'
import { isRightAnswer, rightNames } from './questions'

type Call = Pick<SiteCall, 'state' | 'emit' | 'company'>
/** Milliseconds. */
const [GRACE, INVITED, PROMISE, REMATCH, SLACK] = [4000, 60_000, 6000, 15_000, 20_000]
const later = (run: () => void, wait: number) => void setTimeout(run, wait).unref()

export const bookOf = ({ state }: Pick<SiteCall, 'state'>): BattleBook => state('battles', makeBattleBook)
const tell = ({ emit }: Call, memberId: string | undefined, type: number, payload?: unknown) => {
  if (memberId && memberId !== ROBOT) emit('/exam', 'message', { type, payload }, memberId)
}

/** Both learn who the other one is. */
function match(call: Call, battle: Battle): void {
  battle.sides.forEach((side, roleType) => tell(call, side, 1010, { roleType, memberId: otherOf(battle, side!) }))
}

/** A battle that nobody has come into is closed; in any other the second one is told, and goes on alone. */
export function leave(call: Call, battle: Battle, memberId: string): void {
  if (!isPlaying(battle, memberId)) return
  battle.left.add(memberId)
  if (battle.sides.length < 2) battle.isClosed = true
  else tell(call, otherOf(battle, memberId), 1006)
}
/** Those that somebody has come into; with `isGone` also open invitations. */
const leaveAll = (call: Call, memberId: string, isGone = false) =>
  bookOf(call)
    .battles.filter(({ sides }) => isGone || sides.length > 1)
    .forEach((battle) => leave(call, battle, memberId))

export const rulesOf = ({ points }: BattleBook) => [
  { ruleKey: WIN, ruleScore: points.win, ruleNum: null },
  { ruleKey: PART, ruleScore: points.part, ruleNum: null },
]

/** Who answered to the end gets what the rules say; who left gets nothing. */
function finish(call: Call, battle: Battle, memberId: string): void {
  if (!isPlaying(battle, memberId)) return
  if (!battle.questions.every(({ id }) => battle.answers.get(memberId)?.has(id))) return leave(call, battle, memberId)
  battle.finished.add(memberId)
  const book = bookOf(call)
  const side = (id = '') => ({ id, rightCount: rightCountOf(battle, id) })
  const { initiatorInfo, opponentInfo } = settle(
    { initiatorInfo: side(battle.sides[0]), opponentInfo: side(battle.sides[1]) },
    rulesOf(book),
    book.games.find(({ id }) => id === battle.gameId),
  )
  const { integral = 0, experience = 0 } = initiatorInfo.id === memberId ? initiatorInfo : opponentInfo
  bookPoints(call, memberId, { key: `battle ${battle.id}`, score: integral, reason: ['答题对战', 'A battle'] })
  bookExperience(call, memberId, `battle ${battle.id}`, battle.gameId, experience)
}

function passOn(call: Call, battle: Battle, from: string, questionId: string): void {
  const { answer = '', isRight = false } = battle.answers.get(from)?.get(questionId) ?? {}
  tell(call, otherOf(battle, from), 1013, { answer, isRight: Number(isRight), rightCount: rightCountOf(battle, from) })
}
/** The robot knows two answers of three. */
function robotAnswers(call: Call, battle: Battle, questionId: string): void {
  const place = battle.questions.findIndex(({ id }) => id === questionId)
  const question = battle.questions[place]!
  const answer = place % 3 === 2 ? '1' : rightNames(question).join()
  const own = battle.answers.get(ROBOT) ?? new Map<string, { answer: string; isRight: boolean }>()
  battle.answers.set(ROBOT, own.set(questionId, { answer, isRight: isRightAnswer(question, answer) }))
  later(() => passOn(call, battle, ROBOT, questionId), 900)
}
function answered(call: Call, battle: Battle, memberId: string, questionId: string): void {
  const other = otherOf(battle, memberId)!
  if (other === ROBOT) return robotAnswers(call, battle, questionId)
  passOn(call, battle, memberId, questionId)
  // A phone that says nothing when the time is long over has gone.
  const { answerTime } = bookOf(call).games.find(({ id }) => id === battle.gameId)!
  later(
    () => void (battle.answers.get(other)?.has(questionId) || leave(call, battle, other)),
    answerTime * 1000 + SLACK,
  )
}

function findWaiting(call: Call, memberId: string, gameId: string): void {
  const { battles, online } = bookOf(call)
  const isOpen = (battle: Battle) => battle.kind === 1 && battle.gameId === gameId && battle.sides.length < 2
  const found = battles.find(
    (battle) =>
      isOpen(battle) &&
      battle.promisedUntil < Date.now() &&
      isPlaying(battle, battle.sides[0]) &&
      battle.sides[0] !== memberId &&
      online.get(battle.sides[0]),
  )
  if (!found) return
  found.promisedUntil = Date.now() + PROMISE
  // Else both would be sent into each other's battle.
  for (const own of battles) if (isOpen(own) && own.sides[0] === memberId) own.promisedUntil = Date.now() + PROMISE
  tell(call, memberId, 1017, { recordId: found.id })
}

/** Both have to ask; whoever is alone with it hears so after a while. */
function askAgain(call: Call, battle: Battle, memberId: string): void {
  const before = bookOf(call).battles.find(({ id }) => id === battle.before)
  const other = before && otherOf(before, memberId)
  battle.asked.add(memberId)
  const isWanted = () => other === ROBOT || (other && battle.asked.has(other))
  if (isWanted()) {
    if (battle.sides.length < 2) battle.sides.push(other === battle.sides[0] ? memberId : other)
    for (const side of battle.sides) tell(call, side, 1015)
    return match(call, battle)
  }
  const cancel = () => {
    if (isWanted() || battle.isClosed) return
    battle.isClosed = true
    tell(call, memberId, 1014)
  }
  if (other && bookOf(call).online.get(other)) later(cancel, REMATCH)
  else cancel()
}

type Message = { type?: number; recordId?: string; newRecordId?: string; gameId?: string; questionId?: string }
function hear(call: Call, memberId: string, { type, recordId, newRecordId, gameId, questionId }: Message): void {
  if (type === 1016) return findWaiting(call, memberId, String(gameId))
  const battle = bookOf(call).battles.find(({ id }) => id === (type === 1007 ? newRecordId : recordId))
  if (!battle || battle.isClosed) return
  if (type === 1005) {
    if (battle.sides.length > 1 || battle.sides[0] === memberId) return
    battle.sides.push(memberId)
    return match(call, battle)
  }
  if (type === 1007) return askAgain(call, battle, memberId)
  if (!isPlaying(battle, memberId)) return
  if (type === 1006) leave(call, battle, memberId)
  if ((type === 1011 || type === 1012) && battle.sides.length < 2) {
    battle.sides.push(ROBOT)
    match(call, battle)
  }
  if (type === 1009 && questionId && battle.answers.get(memberId)?.has(questionId))
    answered(call, battle, memberId, questionId)
  if (type === 1019) finish(call, battle, memberId)
}

/** One phone of a member. A second one takes the battle away from the first, and nobody gets it. */
export function serveBattles(socket: Socket, call: SocketCall): void {
  const { id } = call.member
  const { online, visits, battles } = bookOf(call)
  if (online.get(id) && battles.some((battle) => isPlaying(battle, id) && battle.sides.length > 1)) {
    // This one isn't in the member's room yet.
    socket.nsp.to(id).emit('message', { type: 1008 })
    leaveAll(call, id)
  }
  online.set(id, (online.get(id) ?? 0) + 1)
  visits.set(id, (visits.get(id) ?? 0) + 1)
  socket.on('message', (message: Message) => hear(call, id, { ...message, type: Number(message?.type) }))
  socket.on('disconnect', () => {
    online.set(id, online.get(id)! - 1)
    // A line may break for a moment, and who sends an invitation is in another app for a while.
    // Whoever has been back since is waited for anew.
    const visit = visits.get(id)
    const isGone = () => !online.get(id) && visits.get(id) === visit
    later(() => void (isGone() && leaveAll(call, id)), GRACE)
    later(() => void (isGone() && leaveAll(call, id, true)), INVITED)
  })
}
