import type { CommunityTopic } from '@/contracts/ask'

/** Kinds of posts: of records (`type`) and, with REPLY, of entries in a feed (`businessType`). Addresses number them otherwise. */
export const QUESTION = 1
export const ARTICLE = 2
export const SHARE = 3
export const REPLY = 4
export type PostType = typeof QUESTION | typeof ARTICLE | typeof SHARE
export type EntryType = PostType | typeof REPLY

/** 0 waits for its review, 1 passed, 2 was refused. */
export type AuditStatus = 0 | 1 | 2

export interface PostAuthor {
  id: string
  fullName: string
  headPortraitPath: string
  isExpert?: boolean
}
/** The reader's own record of a like or a follow; without an id there is none. */
export interface OwnMark {
  id: string | null
}

interface PostVideo {
  videoId?: string
  videoPath?: string
  videoCoverPath?: string
  videoSize?: number
}

/** A question, an article or a share. */
export interface CommunityQuestion extends PostVideo {
  id: string
  type: PostType
  title: string
  /** Rich text; emoji as codes. */
  content: string
  /** Its beginning, for lists. */
  contentTxt: string
  img?: string
  /** 1: closed for replies. */
  status: 0 | 1
  essenceStatus: 0 | 1
  auditStatus: AuditStatus
  /** Set while a report hides it. */
  accuseStatus?: 0 | 1
  /** The reader wrote it, or looks after one of its topics. */
  isCreator: boolean
  isManager: boolean
  /** None: they have left the company. */
  createMember: PostAuthor | null
  createTime: number
  attention: OwnMark
  praise: OwnMark
  praiseNum: number
  discussNum: number
  rewardCount: number
  questionTopics: { topic: CommunityTopic }[]
  /** Of a share: what it shares. */
  shareType?: number
  shareObjectId?: string
  shareTitle?: string
  attachments?: { attachmentId: string; attachType: number; name: string }[]
  expert?: { id: string; subscriptionIntegral: number; isSubscribed?: boolean } | null
}

/** A reply to a post, or to a reply. */
export interface CommunityReply extends PostVideo {
  id: string
  /** The post it belongs to. */
  questionId: string
  /** Of a reply to a reply: the one it answers. */
  discussId?: string
  content: string
  contentText: string
  img?: string
  auditStatus: AuditStatus
  accuseStatus?: 0 | 1
  topStatus: 0 | 1
  essenceStatus: 0 | 1
  isCreator: boolean
  /** None: they have left the company. */
  createMember: PostAuthor | null
  toMember?: { id: string; fullName: string }
  createTime: number
  attention: OwnMark
  praise: OwnMark
  praiseNum: number
  replyNum: number
}

/** An entry of a feed. */
export interface CommunityFeedItem {
  id: string
  businessId: string
  businessType: EntryType
  questionId: string
  /** None: they have left the company. */
  createMember: PostAuthor | null
  toMember?: { id: string; fullName: string }
  createTime: number
  attention: OwnMark
  praise: OwnMark
  audit?: { auditNote: string }
  question: CommunityQuestion
  /** Of a reply. */
  discuss?: CommunityReply
}

/** What its author writes of a post. */
export interface PostForm extends PostVideo {
  type: PostType
  title: string
  content: string
  topicIds: string[]
  img?: string
  shareType?: number
  shareObjectId?: string
  shareTitle?: string
}
