/*
 * Answers the battle calls of the local site from the book of games and battles that `bookOf`
 * gives for the call. A game is the event with its rules, a battle one match within it. A battle
 * is opened by the record call, checked before someone comes in, and then played by fetching the
 * paper and sending one answer at a time. Each handler looks up its game or battle first and
 * refuses with a code when the state doesn't allow the call.
 */
import { page, refuse, say, type SiteAnswers, type SiteCall, type SiteSockets } from '~/local/site/types'
import { type Battle, isIn, isPlaying, nameOf, openBattle, type PkGame, rightCountOf, ROBOT } from './battleBook'
import { bookOf, leave, rulesOf, serveBattles } from './battleLine'
import { ranking } from './experience'
import { isRightAnswer } from './questions'

/**
 * A missing game ends the call here, so callers use what comes back without a check.
 */
const gameOf = (call: SiteCall, id: string | undefined) =>
  bookOf(call).games.find((game) => game.id === id) ?? refuse(39101, say('对战不存在', 'There is no such battle'))
/**
 * Both must hold: a game past its end is off even if its status still says otherwise.
 */
const isOn = ({ status, endTime }: PkGame) => ![0, 4, 5, 6].includes(status) && endTime > Date.now()
const battleOf = (call: SiteCall, id: string | undefined) =>
  bookOf(call).battles.find((battle) => battle.id === id) ?? refuse(39113, say('对战不存在', 'There is no such battle'))
/** Only for those who play it. */
const ownBattle = (call: SiteCall, id: string | undefined): Battle => {
  const battle = battleOf(call, id)
  // A battle that still waits for its second side is refused as well, so no question is given out
  // before both are there.
  if (!isPlaying(battle, call.member.id) || battle.sides.length < 2)
    refuse(32108, say('对战已结束', 'The battle is over'))
  return battle
}
/**
 * One shape for the list, the search and the single game; the search compares with the name made
 * here.
 */
const detailOf = (call: SiteCall, game: PkGame) => {
  const { id, status, endTime, answerTime, questionNum, winnerExp, loserExp } = game
  return {
    id,
    name: nameOf(bookOf(call), game),
    status,
    endTime,
    notes: say('<p>和同事比一比，谁更熟悉车间。</p>', '<p>Who knows the shop floor best?</p>'),
    gameSection: { answerTime, questionNum },
    competitionConfig: { winnerExp, loserExp },
  }
}

export default {
  'GET api/v1/system/integral-rule/aspect': (call) => rulesOf(bookOf(call)),

  'GET api/v1/exam/game/front/fight-immediately': (call) => ({ id: bookOf(call).games.find(isOn)?.id }),
  'GET api/v1/exam/pk/front/list': (call) => {
    const played = bookOf(call).battles.filter(({ finished }) => finished.has(call.member.id))
    // The others must have strictly fewer right: 5 to 4 is won, 5 to 5 isn't.
    const hasWon = (battle: Battle) =>
      battle.sides.every(
        (side) => side === call.member.id || rightCountOf(battle, side!) < rightCountOf(battle, call.member.id),
      )
    return page(
      bookOf(call)
        .games.filter(isOn)
        .map((game) => {
          const own = played.filter(({ gameId }) => gameId === game.id)
          return { ...detailOf(call, game), battles: own.length, wins: own.filter(hasWon).length }
        }),
      call.query,
    )
  },
  'GET api/v1/aggregation/search/pkGame': (call) =>
    page(
      bookOf(call)
        .games.filter(isOn)
        .map((game) => detailOf(call, game))
        .filter(({ name }) => name.includes(call.query.name ?? '')),
      call.query,
    ),
  'GET api/v1/exam/pk/front/competition/:id': (call) => detailOf(call, gameOf(call, call.params.id)),
  'GET api/v1/exam/pk/front/rank': (call) => ({
    rank: ranking(call, { gameId: call.query.gameId }).findIndex(({ member }) => member.id === call.member.id) + 1,
  }),
  'GET api/v1/exam/pk/front/ongoing': (call) => ({
    count: bookOf(call).games.filter((game) => isOn(game) && game.id !== call.query.gameId).length,
  }),
  'GET api/v1/exam/pk/front/match-type': (call) => ({ matchType: gameOf(call, call.query.gameId).matchType }),

  'POST api/v1/exam/pk/front/record': (call) => {
    const { gameId, competitionType, recordId } = call.body
    const kind = Number(competitionType)
    if (!isOn(gameOf(call, gameId))) refuse(39102, say('对战活动已结束', 'The battles are over'))
    const book = bookOf(call)
    // Only kind 2 builds on an earlier battle, so only then must `recordId` exist and the member
    // have been in it.
    if (kind === 2 && !isIn(battleOf(call, recordId), call.member.id))
      refuse(39103, say('您没有参加这场对战', 'You took no part in it'))
    // Both sides ask for the same one.
    const asked = kind === 2 && book.battles.find(({ before, isClosed }) => before === recordId && !isClosed)
    // After battle 7 the first to ask finds nothing and opens 8 with `before` 7; the other asks
    // with 7 too and gets 8. Once 8 is closed, the next to ask opens a new one.
    return { id: (asked || openBattle(book, { gameId, kind, memberId: call.member.id, before: recordId })).id }
  },
  'GET api/v1/exam/pk/front/record/:id/enter': (call) => ({
    status: battleOf(call, call.params.id).sides.length > 1,
  }),
  'DELETE api/v1/exam/pk/front/record/:id': (call) => {
    const battle = battleOf(call, call.params.id)
    // Only the first side can withdraw the battle; from anyone else the call changes nothing and
    // is still answered without a refusal.
    if (battle.sides[0] === call.member.id) leave(call, battle, call.member.id)
  },
  'GET api/v1/exam/pk/front/validate': (call) => {
    const battle = battleOf(call, call.query.recordId)
    // Comes before the check for room: a full battle that one side has left is told as left, not
    // as full. Passing both only says that there is room, it doesn't let the member in.
    if (battle.isClosed || battle.left.size) refuse(32108, say('对方已离开', 'The other side has left'))
    if (battle.sides.length > 1 || isIn(battle, call.member.id)) refuse(32110, say('无法加入', 'You cannot come in'))
  },
  'GET api/v1/exam/pk/front/opponent': (call) => {
    const { memberId } = call.query
    if (!isIn(battleOf(call, call.query.recordId), call.member.id)) refuse(39113, say('对战不存在', 'There is none'))
    // The robot isn't among the company's members, so it has to be answered before the search
    // below, which counts on a find.
    if (memberId === ROBOT)
      return { id: ROBOT, fullName: say('小星机器人', 'Robot'), headPortraitPath: 'default_2.png' }
    const { id, fullName, headPortraitPath } = call.company.members.find((member) => member.id === memberId)!
    return { id, fullName, headPortraitPath }
  },
  'POST api/v1/exam/pk/front/paper': (call) => {
    const battle = ownBattle(call, call.body.recordId)
    // Whoever loads the page anew in the middle has left.
    if (battle.answers.get(call.member.id)?.size) {
      leave(call, battle, call.member.id)
      refuse(32108, say('对战已结束', 'The battle is over'))
    }
    // The options go out without `isRight`; which ones are right is told only in reply to an
    // answer.
    return {
      paper: {
        questionNum: battle.questions.length,
        questions: battle.questions.map(({ id, type, content, options }) => ({
          id,
          type,
          content,
          questionAttrCopys: options.map(({ isRight: _, ...option }) => option),
        })),
      },
    }
  },
  'POST api/v1/exam/pk/front/answer': (call) => {
    const { recordId, questionId, answer } = call.body
    const battle = ownBattle(call, recordId)
    const question =
      battle.questions.find(({ id }) => id === questionId) ?? refuse(39114, say('题目不存在', 'No such question'))
    // The map is put into the battle before it is filled, so `rightCountOf` below already counts
    // the answer that just came.
    const own = battle.answers.get(call.member.id) ?? new Map<string, { answer: string; isRight: boolean }>()
    battle.answers.set(call.member.id, own)
    // The first answer counts, however often it comes.
    if (!own.has(questionId))
      own.set(questionId, { answer: String(answer), isRight: isRightAnswer(question, String(answer)) })
    // Judged by the stored answer, not the one just sent: after a wrong first try, a right second
    // one still gives 0. Here the options keep their `isRight`, so the page can show the solution.
    return {
      currentMember: {
        rightCount: rightCountOf(battle, call.member.id),
        question: { isRight: Number(own.get(questionId)!.isRight), questionAttrCopys: question.options },
      },
    }
  },
} satisfies SiteAnswers

/**
 * Keyed by the path alone, as a socket has no method.
 */
export const sockets: SiteSockets = { '/exam': serveBattles }
