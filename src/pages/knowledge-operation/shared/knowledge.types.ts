/** Who publishes: 0 a person, 1 a team, 2 an agency. */
export type EnjoyType = 0 | 1 | 2
/** 0: a request to join waits, 1: not a member, 2: a member. */
export type JoinStatus = 0 | 1 | 2
/** The role in a community: 0 member, 1 administrator, 2 owner. */
export type MemberType = 0 | 1 | 2
/** What follows, likes, comments and reports are about. */
export const ABOUT = { article: 0, comment: 1, sharer: 2, community: 4 } as const
export const TEXT = 0
export const MEDIA = 1
export const FILE = 2

export interface Topic {
  id: string
  name: string
}

export interface Article {
  id: string
  /** 0 text, 1 sound or video, 2 file. */
  type: 0 | 1 | 2
  title: string
  introduction?: string
  content?: string
  /** What everybody may read of an article that has to be subscribed. */
  partContent?: string
  coverPath?: string
  attachmentId?: string
  attachmentName?: string
  attachmentPath?: string
  partAttachmentId?: string
  partAttachmentPath?: string
  fileName?: string
  fileSize?: number
  sourcePath?: string
  /** Portrait, name and account of the sharer. */
  headPortrait?: string
  shareName?: string
  shareId?: string
  enjoyType?: EnjoyType
  /** Of the author. */
  memberId?: string
  columnId?: string
  columnTitle?: string
  /** 0: it lies in a paid column that the member hasn't subscribed to. */
  isSubscribed?: 0 | 1 | 2
  /** Hundredths. */
  subscriptionPrice?: number
  isSetTop?: number | boolean
  readNum?: number
  /** Comments. */
  discuss?: number
  /** The thread of its comments. */
  discussId?: string
  topics?: Topic[]
  isAttention?: number | boolean
  praise?: number
  isPraise?: 0 | 1
  isCollect?: 0 | 1
  isReward?: 0 | 1
  reward?: number
}

export interface SharerCard {
  renderType: 'sharer'
  id: string
  avatar?: string
  name?: string
  desc?: string
  isAttention: 0 | 1
  enjoyType?: EnjoyType
  contentNum?: number
  attentionNum?: number
}
export interface ColumnCard {
  renderType: 'column'
  id: string
  title?: string
  introduce?: string
  avatar?: string
  createrName?: string
  createrId?: string
  subscribeNum?: number
  contentNum?: number
}
export interface CommunityCard {
  renderType: 'community'
  id: string
  name?: string
  coverPath?: string
  isAttention?: number | boolean
  joinStatus?: JoinStatus
  popularity?: number
  contentNum?: number
}
export type RandomCard = SharerCard | ColumnCard | CommunityCard
/** One entry of the feed. */
export type FeedCard = (Article & { renderType?: undefined }) | RandomCard

/** A community as the service knows it. */
export interface KnowledgeCommunity {
  id: string
  name?: string
  desc?: string
  coverPath?: string
  contentNum?: number
  popluarNum?: number
  /** Views. */
  read?: number
  attention?: number | boolean
  attentionNum?: number
  joinStatus?: JoinStatus
}
export interface SquareCommunity {
  id: string
  name: string
  isAttention: boolean
  view: number
  popularity: number
  coverPath: string
  joinStatus?: JoinStatus
}
export interface HotCommunity {
  id: string
  name?: string
  coverPath?: string
  contentNum?: number
  popularity?: number
}
export interface FollowedCommunity extends HotCommunity {
  desc?: string
  read?: number
}

export interface ColumnInfo {
  id: string
  title?: string
  introduce?: string
  coverPath?: string
  /** Hundredths; 0: free. */
  subscriptionPrice?: number
  subscribeNum?: number
  contentNum?: number
  read?: number
  headPortraitPath?: string
  comeEnjoyId?: string
  comeEnjoyType?: EnjoyType
  comeEnjoyName?: string
  isSubscribed?: 0 | 1 | 2
}

export interface SharerRow {
  id: string
  name?: string
  headPortraitPath?: string
  enjoyType?: EnjoyType
  attentionNum?: number
  contentNum?: number
  columnNum?: number
  isAttention?: number | boolean
}

/** A result of an application that the member hasn't seen. */
export interface CertificationNotice {
  id: string
  /** 1: approved. */
  auditStatus: number
  enjoyType: EnjoyType
  name: string
}

/** A comment on an article, or a reply to one. */
export interface ArticleComment {
  id: string
  memberId: string
  memberName: string
  toMemberName?: string
  headPortrait?: string
  content: string
  createTime: number
  praise: number
  isPraise: 0 | 1
  /** The member wrote it. */
  isSelf: boolean
  /** 1 a comment, 2 a reply. */
  discussType: 1 | 2
  /** Of a reply: the comment. */
  discussId?: string
  replies?: ArticleComment[]
  /** Posted just now, and shown to others once somebody has looked at it. */
  preview?: boolean
}

export interface CommunityNotice {
  id: string
  title: string
  /** 1: an important one. */
  noticeType: 0 | 1
  noticeContent: string
  publishTime: number
  topStatus: 0 | 1
  member: { fullName: string }
}

/** A member of a community or of a task. */
export interface PersonRow {
  id: string
  memberType?: MemberType
  /** None: they have left the company. */
  member: { id: string; fullName: string; headPortraitPath?: string } | null
  organization?: { name: string }
}
/** An article shown in a community or handed in to a task. */
export interface WorkRow {
  id: string
  questionId?: string
  title: string
  coverPath?: string
  headPortrait?: string
  shareName?: string
  shareSubscription?: string
  read?: number
  readNum?: number
  reward?: number
  recommendStatus?: 0 | 1
}
/** Beside its text a service needn't tell anything. */
export interface CommunityTask {
  id: string
  title: string
  assignmentContent: string
  createTime?: number
  /** 0 a draft, 1 published. */
  status?: 0 | 1
  /** The member has enrolled. */
  isEnroll?: 0 | 1
  enrollNum?: number
  worksNum?: number
  /** None: as many as they like. */
  worksMaxNum?: number | null
}
/** A community that an article can be shared into. */
export interface ShareCircleRow extends KnowledgeCommunity {
  id: string
  /** The article is in it. */
  checkFlag?: number | boolean
  /** It can't be chosen. */
  othersCheckFlag?: number | boolean
  relationId?: string
}
export interface MemberRankEntry {
  id: string
  fullName: string
  headPortraitPath?: string
  contentViewNum: number
  activeScore: number
  /** Only on the member's own entry. */
  currentUserRank?: number
}
