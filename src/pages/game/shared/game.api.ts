import { servicePath } from '@/common/api/paths'
import type { ListPage } from '@/common/format/paging'
import { http } from '@/common/request/http'

const game = (path: string) => servicePath(`exam/game/front/${path}`)

/** What a member has won in games. */
export interface GameMemberInfo {
  experience?: number | string
  fullName?: string
  headPortraitPath?: string
}
export interface GameListItem {
  id: string
  name: string
  coverPath?: string
  /** 0: without levels. */
  type: number
}
export interface GameLevelItem {
  id: string
  /** From 0. */
  order: number
  isPassed: boolean
  cur: boolean
  integral?: number
}
export interface GameOption {
  id: string
  name: string
  value: string
  /** Both come with the answered paper. */
  isRight?: number
  isChoose?: number
}
export interface GameQuestionItem {
  id: string
  /** 1 one right answer, 2 several, 3 true or false. */
  type: number
  content: string
  questionAttrCopys: GameOption[]
}
export interface GamePaper {
  questions?: GameQuestionItem[]
  questionNum: number
}
/** One way through a game or a level. */
export interface GameRecord {
  id: string
  name: string
  /** Seconds for a question. */
  answerTime: number
  paper: GamePaper
}
export interface GameOutcome {
  isPassed: boolean
  rightCount: number
  questionNum: number
  integral: number
  experience: number
}

export const gameMemberInfo = (): Promise<GameMemberInfo> => http.get(game('member-info'))
/** Places in the rankings; 0 or missing: none. */
export const getRankNumberApi = (): Promise<{ curCompanyRank?: number; curOrgRank?: number } | null> =>
  http.get(game('rank-number'))
/** The battle that the member can join now, if any. */
export const getFightImmediatelyApi = (): Promise<{ id?: string } | null> => http.get(game('fight-immediately'))

export const getGameList = (params: {
  page: number
  pageSize: number
  type: number
}): Promise<ListPage<GameListItem>> => http.get(game('list'), { params })
export const getGameLevels = (gameId: string): Promise<GameLevelItem[]> =>
  http.get(game('levels'), { params: { gameId } })

export const startGame = (target: { gameId: string; order: number; type: number }): Promise<GameRecord> =>
  http.post(game('start'), target)
/** `answers`: names of the chosen options by question, joined by commas. The same record counts once. */
export const submitGame = (gameRecordId: string, answers: Record<string, string>): Promise<GameOutcome> =>
  http.post(game('submit'), { gameRecordId, answers: JSON.stringify(answers) })
export const gameReview = (params: { gameRecordId: string }): Promise<{ paper: GamePaper }> =>
  http.get(game('review'), { params })

interface RankQuery {
  /** 1 the company, 2 the department. */
  type: number
  /** One game; nothing: all of them. */
  id?: string
}
export const gameRank = (
  params: RankQuery & { page: number; pageSize: number },
): Promise<ListPage<GameMemberInfo & { id?: string }>> => http.get(game('rank'), { params })
export const gameUserRank = (params: RankQuery): Promise<(GameMemberInfo & { rank?: number }) | null> =>
  http.get(game('user-rank'), { params })

export interface PracticeRuleEntry {
  /** As the service counts them. */
  type: number
  /** Open to the member. */
  status: boolean
  /** Attempts in a period; nothing: as many as they like. */
  num: number | null
  residueNum?: number
}
export const getAnswerPracticeRuleApi = (): Promise<PracticeRuleEntry[]> =>
  http.get(servicePath('exam/post-practice/front/rules'))
