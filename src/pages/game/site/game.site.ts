/*
 * Answers the requests about games: profiles and rankings, the lists and levels, and a round from
 * start through submit to review. Start stores a record with its questions, submit puts the
 * answers into that record and books points and experience, and review reads the same record
 * afterwards. The set of passed levels ties rounds together: submit writes it, while start and
 * levels read it to see what is open. Only games whose type isn't 0 lock levels and give points;
 * experience comes from both sorts.
 */
import { bookPoints } from '~/local/site/points'
import { cardOf } from '~/local/site/user'
import { bilingual, type Company, makeId, page, refuse, say, type SiteAnswers, type SiteCall } from '~/local/site/types'
import { bookExperience, experienceOf, ranking } from './experience'
import { isRightAnswer, makeQuestions, type SiteQuestion } from './questions'

const LEVELS = 6
const EACH = 5
/** Points and experience for a level that is passed for the first time, and for each right answer. */
const [POINTS, EXPERIENCE] = [5, 2]

/**
 * One round of one member. As long as `answers` is missing the round counts as not handed in:
 * review refuses it and the paper goes out without solutions.
 */
interface Played {
  id: string
  memberId: string
  gameId: string
  order: number
  questions: SiteQuestion[]
  answers?: Record<string, string>
}
export const makeGameBook = (_: Company) => ({ played: [] as Played[], passed: new Set<string>() })
const bookOf = ({ state }: Pick<SiteCall, 'state'>) => state('games', makeGameBook)

const games = () => [
  { id: makeId('game', 0), name: say('安全每日练', 'Safety every day'), type: 0 },
  { id: makeId('game', 1), name: say('质量知识练习', 'Practise quality'), type: 0 },
  { id: makeId('game', 2), name: say('总装闯关', 'Through the assembly hall'), type: 1 },
]
const gameOf = (id: string | undefined) =>
  games().find((game) => game.id === id) ?? refuse(39101, say('游戏不存在', 'There is no such game'))
const passKey = (memberId: string, gameId: string, order: number) => `${memberId} ${gameId} ${order}`
/**
 * A record of another member is refused just like one that doesn't exist, so an id alone opens
 * nothing.
 */
const playedBy = (call: SiteCall, id: string | undefined) =>
  bookOf(call).played.find((one) => one.id === id && one.memberId === call.member.id) ??
  refuse(39105, say('答题记录不存在', 'There is no such record'))

/**
 * Before the answers are in, `isRight` is taken off each option, or the phone would be sent the
 * solution with the questions. Afterwards it is included, and `isChoose` is read from the
 * comma-separated names: "1,3" marks options 1 and 3 with 1 and the rest with 0. A question left
 * out gives 0 everywhere.
 */
const paperOf = ({ questions, answers }: Played) => ({
  questionNum: questions.length,
  questions: questions.map(({ id, type, content, options }) => ({
    id,
    type,
    content,
    questionAttrCopys: options.map(({ isRight, ...option }) =>
      answers
        ? { ...option, isRight, isChoose: Number(answers[id]?.split(',').includes(option.name) ?? false) }
        : option,
    ),
  })),
})
/**
 * Shared by the list and the member's own row, so both apply the same filter. Type 2 narrows it to
 * the caller's department; without an id all games count together.
 */
const rankOf = (call: SiteCall) => ({
  organizationId: Number(call.query.type) === 2 ? call.member.organization.id : undefined,
  gameId: call.query.id || undefined,
})
const rowOf = ({ member, experience }: ReturnType<typeof ranking>[number]) => ({
  id: member.id,
  fullName: member.fullName,
  headPortraitPath: member.headPortraitPath,
  experience,
})
/**
 * Places start at 1. The ranking leaves out members without experience, for whom `findIndex` gives
 * -1, so their place is 0.
 */
const placeIn = (rows: ReturnType<typeof ranking>, memberId: string) =>
  rows.findIndex(({ member }) => member.id === memberId) + 1

export const rules = {
  GAME_THEME_CONFIG: '0',
  GAME_LEVEL_SETTINGS: [
    bilingual({ exp: 0 }, { name: ['学徒', 'Apprentice'] }),
    bilingual({ exp: 200 }, { name: ['熟手', 'Skilled'] }),
    bilingual({ exp: 500 }, { name: ['能手', 'Expert'] }),
    bilingual({ exp: 900 }, { name: ['工匠', 'Craftsman'] }),
  ],
}

export default {
  'GET api/v1/exam/game/front/member-info': (call) => ({
    fullName: call.member.fullName,
    headPortraitPath: call.member.headPortraitPath,
    experience: experienceOf(call, call.member.id),
  }),
  'GET api/v1/exam/game/front/other-members-info': (call) => {
    // The result follows the order of the company's members, not that of the ids asked for, and
    // ids that match nobody are simply absent.
    const ids = String(call.query.ids).split(',')
    return call.company.members
      .filter(({ id }) => ids.includes(id))
      .map((member) => ({ ...cardOf(member), experience: experienceOf(call, member.id) }))
  },
  'GET api/v1/exam/game/front/rank-number': (call) => ({
    curCompanyRank: placeIn(ranking(call), call.member.id),
    curOrgRank: placeIn(ranking(call, { organizationId: call.member.organization.id }), call.member.id),
  }),
  'GET api/v1/exam/game/front/rank': (call) => page(ranking(call, rankOf(call)).map(rowOf), call.query),
  'GET api/v1/exam/game/front/user-rank': (call) => {
    const rank = placeIn(ranking(call, rankOf(call)), call.member.id)
    return {
      ...rowOf({ member: call.member, experience: experienceOf(call, call.member.id, rankOf(call).gameId) }),
      rank,
    }
  },

  'GET api/v1/aggregation/search/practicePass': ({ query }) =>
    page(
      games().filter(({ type, name }) => type && name.includes(query.name ?? '')),
      query,
    ),
  'GET api/v1/exam/game/front/list': (call) =>
    page(
      games().filter(({ type }) => type === Number(call.query.type)),
      call.query,
    ),
  'GET api/v1/exam/game/front/levels': (call) => {
    const { id } = gameOf(call.query.gameId)
    const isPassed = (order: number) => bookOf(call).passed.has(passKey(call.member.id, id, order))
    // The lowest level not yet passed. With 0 and 1 passed it is 2; once all six are passed it is
    // undefined and no level is marked as current.
    const cur = Array.from({ length: LEVELS }, (_, order) => order).find((order) => !isPassed(order))
    return Array.from({ length: LEVELS }, (_, order) => ({
      id: makeId(`level ${id}`, order),
      order,
      isPassed: isPassed(order),
      cur: order === cur,
      integral: POINTS,
    }))
  },
  'POST api/v1/exam/game/front/start': (call) => {
    const { gameId, order } = call.body
    const { id, name, type } = gameOf(gameId)
    const { played, passed } = bookOf(call)
    const level = Number(order)
    // Level 0 is open from the start; level 3 needs the key of level 2 in the set. Games of type 0
    // skip this check.
    if (type && level && !passed.has(passKey(call.member.id, id, level - 1)))
      refuse(39106, say('请先通过上一关', 'Pass the level before it first'))
    const all = makeQuestions(`game ${id}`)
    // Each level begins three questions further on and wraps round at the end. With ten questions
    // level 0 takes places 0 to 4, and level 3 takes 9, 0, 1, 2, 3. Neighbouring levels therefore
    // share two questions.
    const own: Played = {
      id: makeId('game record', played.length),
      memberId: call.member.id,
      gameId: id,
      order: level,
      questions: Array.from({ length: EACH }, (_, n) => all[(level * 3 + n) % all.length]!),
    }
    played.push(own)
    return { id: own.id, name, answerTime: 20, paper: paperOf(own) }
  },
  'POST api/v1/exam/game/front/submit': (call) => {
    const own = playedBy(call, call.body.gameRecordId)
    // Only the first answers are kept. Handing in again doesn't even parse the new ones, and the
    // result is worked out from the old.
    own.answers ??= JSON.parse(call.body.answers) as Record<string, string>
    const rightCount = own.questions.filter((question) =>
      isRightAnswer(question, own.answers![question.id] ?? ''),
    ).length
    // Three right of five is just enough; two give 0.4 and fail.
    const isPassed = rightCount / own.questions.length >= 0.6
    const { type } = gameOf(own.gameId)
    const key = passKey(call.member.id, own.gameId, own.order)
    const integral = type && isPassed ? POINTS : 0
    // The key names the level and not the round, so passing the same level in a later round books
    // under the same key.
    if (integral) {
      bookOf(call).passed.add(key)
      bookPoints(call, call.member.id, { key: `level ${key}`, score: integral, reason: ['闯关', 'A level passed'] })
    }
    // Here the key is the round's id: handing in one round twice adds nothing, while a new round
    // earns again. Four right answers give 8, whether the level is passed or not.
    bookExperience(call, call.member.id, own.id, own.gameId, rightCount * EXPERIENCE)
    return { isPassed, rightCount, questionNum: own.questions.length, integral, experience: rightCount * EXPERIENCE }
  },
  'GET api/v1/exam/game/front/review': (call) => {
    const own = playedBy(call, call.query.gameRecordId)
    if (!own.answers) refuse(39107, say('交卷后才能查看', 'You can look at it once it is handed in'))
    return { paper: paperOf(own) }
  },
} satisfies SiteAnswers
