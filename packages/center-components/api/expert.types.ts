/** The signed-in member as an expert. */
export interface ExpertRecord {
  id: string
  member?: {
    id?: string
    fullName?: string
    name?: string
    headPortraitPath?: string
    organization?: { id?: string } | null
  } | null
  introduce?: string
  hireDays?: number
}

/** What the expert wrote in the community, or said there. */
export interface ExpertContent {
  id: string
  /** 1 content, 2 discussion. */
  subjectType: number
  /** Of content: 1 question, 2 article, 3 share. */
  type?: number
  /** 1: approved. */
  auditStatus?: number
  /** 1: closed. */
  status?: number
  isManager?: boolean | number
  createMember?: { id?: string; fullName?: string } | null
  title?: string
  /** What a discussion belongs to. */
  question?: { id?: string; title?: string; createMember?: { fullName?: string } | null } | null
  content?: string
  contentText?: string
  /** Its picture. */
  img?: string
  rewardCount?: number
  praiseNum?: number
  /** The member's own like. */
  praise?: { id?: string } | null
  discussNum?: number
  replyNum?: number
  /** 0 waits for approval, 1 approved, 2 refused; 4 shows nothing. */
  businessStatus?: number
  createTime?: number
  questionTopics?: { topic?: { id: string; name: string; group?: number } | null }[] | null
}

interface TopicFields {
  name?: string
  attachmentIdPath?: string
  watchedCount?: number
  expertCount?: number
  articleCount?: number
}
/** Some services nest the fields in `topic`. */
export interface TopicRow extends TopicFields {
  id: string
  topicId?: string
  topic?: TopicFields | null
}

interface PersonFields {
  id?: string
  fullName?: string
  headPortraitPath?: string
}
export interface PeopleRow extends PersonFields {
  id: string
  member?: PersonFields | null
  discussNum?: number
  articleCount?: number
  attentionDays?: number
  subscriptionDays?: number
}

export interface InterestRow {
  id?: string
  member?: PersonFields & { jobName?: string; organization?: { name?: string } | null }
  /** 1: follows, 6: subscribed to the member. */
  businessType?: number
  updateTime?: number
  sameAttentionExpertCount?: number
  expert?: { id?: string } | null
  /** 0: not followed. */
  attentionStatus?: number
  attentionId?: string
}
