import type { TimeValue } from '@/common/format/dates'

/** A competition of battles: one game. */
export interface PkCompetitionDetail {
  id: string
  name: string
  /** 0, 4, 5 and 6 admit nobody. */
  status?: number
  endTime?: TimeValue & (number | null)
  /** Markup. */
  notes?: string | null
  gameSection?: { /** Seconds for a question. */ answerTime?: number; questionNum?: number }
  /** Experience; a draw gives both what the loser gets. */
  competitionConfig?: { winnerExp?: number; loserExp?: number }
}

export interface PkPointsRule {
  ruleKey: string
  ruleScore?: number | null
  ruleNum?: number | null
}

/** One side of a battle. */
export interface PkPlayer {
  id?: string
  fullName?: string
  headPortraitPath?: string
  /** 0 invited, 1 was invited. */
  roleType?: number
  rightCount?: number
  integral?: number
  experience?: number
}
export interface PkPlayers {
  initiatorInfo: PkPlayer
  opponentInfo: PkPlayer
}

export interface PkOption {
  id: string
  name: number | string
  value: string
  /** Only once the question is answered. */
  isRight?: number
}
export interface PkQuestion {
  id: string
  /** 2 several right answers, 3 true or false: its options are 1 and 0. */
  type?: number
  content: string
  questionAttrCopys: PkOption[]
}
export interface PkPaper {
  questions: PkQuestion[]
  questionNum: number
}
/** What the service makes of the member's answer. */
export interface PkVerdict {
  rightCount: number
  question: { isRight: number | string; questionAttrCopys: PkOption[] }
}
