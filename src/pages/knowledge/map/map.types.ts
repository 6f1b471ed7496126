/** What a node stands for. */
export const KINDS = {
  lectuer: 0,
  content: 1,
  tags: 2,
  subordinate: 3,
  person: 4,
  course: 5,
  subject: 6,
  interested: 7,
  post: 8,
  position: 9,
  group: 10,
} as const
export type NodeKind = (typeof KINDS)[keyof typeof KINDS]

/** The branches of the first level; each has a colour, which all that grows from it takes. */
export const BRANCHES = ['content', 'subordinate', 'post', 'position', 'tags', 'interested'] as const
export type Branch = (typeof BRANCHES)[number]

/** A course or subject behind a node. */
export interface ContentItem {
  courseId: string
  courseName: string
  /** 0 or missing: a course, 2: a subject. */
  businessType?: number
  /** 3: an activity on another site. */
  subjectType?: number
  /** The address of a subject that is a link. */
  subjectUrl?: string
  courseHour?: number
  credit?: number
  finishStatus?: number
}
export interface SubordinateItem {
  memberId: string
  headPortrait?: string
  memberName: string
  organizationName?: string
  lastAccessTime?: number
  finishNum?: number
  totalNum?: number
}
/** How one person studies. */
export interface PersonSituation {
  organizationName?: string
  /** Seconds. */
  studyTotalTime?: number
  finishNum?: number
  totalNum?: number
  lastAccessTime?: number
}

/** Something related, as the service gives it. `id` is unique among all that one map can show. */
export interface RelatedItem {
  id: string
  name: string
  disType: NodeKind
  /** How it hangs together with what was asked about. */
  relationship?: string
  /** Of courses and subjects: "required/status" behind the name. */
  required?: number
  status?: number
  content?: ContentItem
  member?: SubordinateItem
}
/** How much of the member's own content there is, and how much of it is finished. */
export interface ContentCounts {
  electiveNum: number
  requiredNum: number
  electiveFinishNum: number
  requiredFinishNum: number
}
