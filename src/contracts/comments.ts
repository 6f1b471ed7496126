/** The medal that a member wears; read by every badge beside a name. */
export interface MedalRecord {
  memberId?: string
  /** Kind of the medal, 1 to 13. */
  condition?: number
  /** Level "1" to "9", or the address of the medal's own picture. */
  imagePath?: string
}

/** What is commented on: 1 course, 2 subject, 4 training class, 6 goods of the points mall; 3, 8 and 9 from other hosts. */
export type CommentBusinessType = number

/** What a comment and a reply to it have in common. `content` carries emoji as "&#xemoji7;", which `MarkupText` shows. */
export interface SaidRecord {
  id: string
  memberId: string
  memberName: string
  avatarId?: string
  medalInfo?: Partial<MedalRecord>
  /** Milliseconds. */
  createTime: number
  content: string
  praiseCount?: number
  /** The member's own praise, or empty. */
  praiseId?: string
}

/** A comment of the comment store's list. */
export interface CommentRecord extends SaidRecord {
  /** 1: pinned, 1: essence. */
  topStatus?: number
  essenceStatus?: number
  replies?: unknown[]
  commentCount?: number
}

export interface ReplyRecord extends SaidRecord {
  /** Whose reply it answers; nothing when it answers the comment. */
  toMemberName?: string
}

export interface CommentPoster {
  businessId: string
  businessType: CommentBusinessType
  /** Name of the commented object. */
  title: string
  /** Emptied once the comment is posted. */
  commentText: string
  /** The draft that it comes from: changed after a lost answer and posted again, it is still the same comment. */
  from?: object
  /** Called once the comment is posted. */
  cb?: () => void
}

export interface ReplyRequest {
  content: string
  /** The comment at the head of the page. */
  commentId: string
  /** Author of the reply that is answered: empty for the comment itself. */
  parentId: string
  level: 1 | 2
  title: string
  toMemberId: string
  toMemberName: string
  businessId: string
  businessType: CommentBusinessType
  ext?: unknown
}

export interface PraiseRequest {
  businessId: string
  title: string
  toMemberId: string
  objectId: string
  /** 1: a comment, 2: a reply. */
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
    /** Loads the comments of an object into the comment store: from the start with `reload`, else the next page. `notDecode`: texts stay as the server sends them. */
    getCommentList: (list: { businessId: string; reload: boolean; notDecode?: boolean }) => Promise<void>
    /** Posts a comment, which then stands in the store's list. Whoever asks tells the member of a failure. */
    judgeComment: (comment: CommentPoster) => Promise<void>
    /** Posts a reply. */
    judgeReply: (reply: ReplyRequest & Pick<CommentPoster, 'from'>) => Promise<void>
    /** Deletes the member's own comment, which is gone from the store's list then. */
    delComment: (id: string) => Promise<void>
    /** Praises; the answer's `id` takes the praise back. */
    componentsCanPraise: (praise: PraiseRequest) => Promise<{ id: string }>
    componentsCancelPraise: (praiseId: string) => Promise<void>
  }
}
