/** A topic of the community; also the tags of courses, exams and articles. */
export interface CommunityTopic {
  id: string
  name: string
  /** 1: it has a page in the community. */
  group?: number
  attachmentIdPath?: string
  description?: string
  watchedCount?: number
  expertCount?: number
  questionCount?: number
  articleCount?: number
  /** The member's follow, or empty. */
  followId?: string
}

/** A post that starts from something shared; the write page takes it from the community's store. */
export interface SharedArticle {
  content: string
  text: string
  defaultCoverImg: string
  shareObjectId: string
  /** 1 course, 8 subject, 3 knowledge, 9 and 10 live room, 5 questionnaire. */
  shareType: number
  shareTitle: string
}

/** A topic as it is chosen for a post. */
export type PostTag = Pick<CommunityTopic, 'id' | 'name'>

/** A post on its way to the write page and back. Empty for a new one. */
export interface ArticleDraft extends Partial<SharedArticle> {
  /** The post that is edited; for a reply its own id, with the post in `questionId`. */
  id?: string
  questionId?: string
  title?: string
  img?: string
  coverImg?: string
  /** Of the review: 0 waits, 1 passed, 2 refused. */
  status?: number
  videoId?: string
  videoPath?: string
  videoCoverPath?: string
  videoSize?: number
}

declare module '@/common/dispatch' {
  interface Actions {
    /** Topics by their ids. */
    getTopics: (ids: string[]) => Promise<CommunityTopic[]>
    getTopicListSync: (query: { group: number; page: number; pageSize: number }) => Promise<{ items: CommunityTopic[] }>
    /** Follows a topic; the answer's `id` ends it again, and 1 says that it did. */
    topicSquareAttention: (follow: { businessId: string; businessType: 2 }) => Promise<{ id: string }>
    topicSquareCancelAttention: (followId: string) => Promise<{ result: number }>
    /** Follows several at once; ids joined with ",". */
    setTopicFollow: (follow: { memberId: string; topicIds: string }) => Promise<void>
    /** The member opens a question: it may earn points. */
    getJFPower: (question: { id: string }) => Promise<unknown>
    /** Adds a topic of the member's own to the chosen ones. */
    addArticleTag: (tag: { name: string; typeName: string; rootOrganizationId: string }) => Promise<PostTag>
    /** Counts a share to the outside. */
    doShareAskCount: (id: string) => Promise<void>
  }
}
