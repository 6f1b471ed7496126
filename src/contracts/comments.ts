/** The medal that a member wears; read by every badge beside a name. */
export interface MedalRecord {
  memberId?: string
  /** Kind of the medal, 1 to 13. */
  condition: number
  /** Level "1" to "9", or the address of the medal's own picture. */
  imagePath: string
}

/** What is commented on: 1 course, 2 subject, 4 training class, 6 goods of the points mall; 3, 8 and 9 from other hosts. */
export type CommentBusinessType = number

/** A comment of the comment store's list. `content` carries emoji as "&#xemoji7;" and is shown through `xssFilter` only. */
export interface CommentRecord {
  id: string
  memberId: string
  memberName: string
  avatarId?: string
  medalInfo?: MedalRecord
  /** 1: pinned, 1: essence. */
  topStatus?: number
  essenceStatus?: number
  /** Milliseconds. */
  createTime: number
  content: string
  replies?: unknown[]
  commentCount?: number
  praiseCount?: number
  /** The member's own praise, or empty. */
  praiseId?: string
}

export interface CommentPoster {
  businessId: string
  businessType: CommentBusinessType
  /** Name of the commented object. */
  title: string
  commentText: string
}

export interface ReplyRequest {
  content: string
  /** The comment at the head of the page, and the reply that is answered: empty for the comment itself. */
  commentId: string
  parentId: string
  level: 1 | 2
  title: string
  toMemberId: string
  toMemberName: string
  ext?: unknown
}

export interface PraiseRequest {
  title: string
  toMemberId: string
  objectId: string
  /** 1: a comment. */
  objectType: number
  businessType?: CommentBusinessType
  ext?: unknown
}

/** What the report dialog is told about the reported text. */
export interface TipoffOptions {
  businessId: string
  businessName: string
  /** The report's own code of the object: see `converTipoffBusinessType`. */
  businessType: number
  /** "1" comment, "2" reply. */
  objectType: string
  commentId: string
  commentUserId: string
  commentContent: string
  ext?: unknown
}

declare module '@/common/dispatch' {
  interface Actions {
    /** Loads the comments of an object into the comment store: the first page with `reload`, else the next. `notDecode`: texts stay as the server sends them. */
    getCommentList: (list: { businessId: string; reload: boolean; notDecode?: boolean }) => Promise<void>
    /** Posts a comment. Resolves after success: the input then empties itself. */
    judgeComment: (comment: CommentPoster) => Promise<void>
    judgeReply: (reply: ReplyRequest) => Promise<void>
    /** Deletes the member's own comment, which is gone from the store's list then. */
    delComment: (id: string) => Promise<void>
    /** Praises; the answer's `id` takes the praise back. */
    componentsCanPraise: (praise: PraiseRequest) => Promise<{ id: string }>
    componentsCancelPraise: (praiseId: string) => Promise<void>
  }
}
