/** A paged list comes as `ListPage`. Times are milliseconds, scores hundredths, switches 0 and 1. */
type Flag = 0 | 1

/** The member's enrolment. */
export interface CompetitionRegist {
  /** 0 waits for review, 1 passed, 2 refused, 3 cancelled. */
  reviewStatus?: number
  reviewNote?: string
  /** What the member's own list shows: `REGIST_STATES`. */
  status?: number
}
export interface CompetitionListItem {
  id: string
  name: string
  coverPath?: string
  competitionBegin?: number
  competitionEnd?: number
  /** Who holds it. */
  holdName?: string
  scjoinMemberCount?: number
  uploadCount?: number
  browseTotal?: number
  currentStatus?: number
  competitionRegist?: CompetitionRegist
}
/** One stage of a competition. */
export interface CompetitionProcess {
  id: string
  name?: string
  startTime?: number
  endTime?: number
  worksCommitBegin?: number
  worksCommitEnd?: number
  isFinish?: Flag
  requireVoteFlag?: Flag
  /** The audience gives scores. */
  requireAudience?: Flag
  requireJudges?: Flag
  requirePopularity?: Flag
  /** Its works are scored: what passed review is being scored until the stage ends. */
  workScoreLimit?: number | null
  competitionName?: string
}
export interface CompetitionPrize {
  id: string
  name: string
  picturePath?: string
  /** How many are given. */
  number?: number
  description?: string
}
/** A course material or an attached file: each names its file in its own way. */
export interface CompetitionFile {
  id?: string
  name: string
  /** Code of the icon. */
  fileType?: number
  isCloud?: number
  fileId?: string
  type?: number
  attachmentId?: string
  attachmentType?: number
}
export interface CompetitionDetail extends CompetitionListItem {
  /** Rich text. */
  content?: string
  /** 1: nobody takes part without having enrolled. */
  requireRegist?: number
  registBegin?: number
  registEnd?: number
  competitionProcesses?: CompetitionProcess[]
  currentProcessId?: string
  competitionShareFlag?: boolean
  competitionPrizes?: CompetitionPrize[]
  competitionCourses?: CompetitionFile[]
  competitionAttachments?: CompetitionFile[]
}
export interface CompetitionNotice {
  id: string
  title: string
  member?: { fullName?: string }
  modifyDate?: number
  /** Rich text. */
  content?: string
}
/** No interface: the carousel takes any record. */
export type CompetitionBanner = { id: string; picturePath?: string; url?: string }

/** A work in one stage. */
export interface ProcessWorks {
  /** What scores, opinions and votes name. */
  id: string
  /** 0 waits for review, 1 passed, 2 refused, 3 taken back. */
  review?: number
  /** 1 passed the stage, 2 did not; else none yet. */
  result?: number
  note?: string
  workScoreLimit?: number | null
}
/** An empty record where nothing was won. */
type PrizeWon = Partial<Pick<CompetitionPrize, 'id' | 'name'>>
export interface CompetitionWork {
  id: string
  name: string
  coverPath?: string
  member?: { id?: string; fullName?: string }
  competitionInfo?: { id?: string; name?: string }
  competitionPrize?: PrizeWon | null
  competitionProcess?: CompetitionProcess
  processWorks?: ProcessWorks
  workScoreLimit?: number | null
  praiseTotal?: number
  browseTotal?: number
  voteNumber?: number
  createTime?: number
  /** In lists of the member's own works. */
  totalScore?: number
  processPublishRecord?: PublishRecord | null
}

/** 0 a packed file, 1 a document, 2 a picture, 5 sound, 4 and 6 video, 7 an e-book. */
export interface WorkFile {
  fileId: string
  fileType: number
  name: string
}
/** What a stage has made public: 1, as number or text. */
export interface PublishRecord {
  publishResultFlag?: number | string
  publishScoreFlag?: number | string
  publishEvaluateFlag?: number | string
}
/** The work on its own page. */
export interface WorkDetail extends CompetitionWork {
  /** The author's words about it. */
  content?: string
  competitionType?: { id: string; name: string }
  /** The member's own score as one of the audience. */
  memberScoreRecord?: { score: number } | null
  worksInfoAttachments?: WorkFile[]
  /** What the server says of the member. */
  isOwn?: boolean
  hasVoted?: boolean
}
/** A stage that the work went through. */
export interface WorksStageRecord {
  id: string
  audienceScore?: number
  judgesScore?: number
  voteNumber?: number
  result?: number
  competitionPrize?: PrizeWon | null
  competitionProcess?: CompetitionProcess
  processPublishRecord?: PublishRecord | null
}
/** A work of the member's own within a stage. */
export interface OwnStageWork extends ProcessWorks {
  totalScore?: number
  competitionPrize?: PrizeWon | null
  competitionType?: { name: string }
  sourceType?: number
  worksInfo: CompetitionWork & { holdName?: string }
}
export interface OwnStage extends CompetitionProcess {
  processPublishRecord?: PublishRecord | null
  processWorksList?: OwnStageWork[]
}

/** Whether the member judges a work, and how. */
export interface JurySeat {
  isJury: boolean
  /** 0: a number up to 10, 1: up to 100, 2: the score table. */
  scoreType?: number
  /** Given already. */
  score?: number | null
}
export interface JudgeOpinion {
  id: string
  member?: { fullName?: string }
  commentOpinion?: string
}

/** What a competition takes at the moment, and from this member. */
export interface UploadRestriction {
  /** The stage that takes works; none: nothing can be handed in now. */
  processId?: string
  /** Why the member can't hand in. */
  reason?: string
  maxNum?: number
  competitionTypes?: { id: string; name: string }[]
}
export interface NewWork {
  competitionId: string
  processId: string
  typeId: string
  name: string
  content: string
  coverPath: string
  worksInfoAttachments: WorkFile[]
}
