/** Whom or what a row of the followed feed comes from. */
export interface RowSource {
  id: string
  name: string
  headPortraitPath?: string
  /** 1 an expert, 2 a topic. */
  businessType: 1 | 2
  /** The member's follow, whose id ends it. */
  followId?: string | null
}

/** One recommended thing. The names of its title, text, counts and times differ by `cateid`: see categories.ts. */
export interface RecommendItem {
  id: string
  /** What the row opens, where that is another record. */
  itemid?: string
  /** "1" course, "2" subject, "3" live, "4" knowledge, "5" competition, "6" exam, "7" survey, "8" training class, "9" question, "10" learning package, "11" article; others are goods. */
  cateid: string
  /** The recommendation that brought it. */
  requestId?: string
  /** Pinned by the company; with `force` 1 always shown. */
  stick?: number
  force?: number
  /** 2: only for the computer; so does `clientType`, but only as a text. */
  publishClient?: number | string
  clientType?: number | string
  /** Of knowledge, 4: a document that asks for the right to read it. */
  type?: number
  resourceId?: string
  name?: string
  /** Of questions. */
  businessType?: number
  question?: { id: string; type?: number }
  /** Of lives, 1: not begun, 2: under way. */
  status?: number
  coverPath?: string
  publishTime?: number
  source?: RowSource
  [field: string]: unknown
}

export interface TagGroup {
  id: string
  name: string
}
export interface Tag {
  id: string
  name: string
  /** Its group. */
  typeId?: string
  /** How many things bear it. */
  usedCount?: number
}
export type TagTree = (TagGroup & { tags: Tag[] })[]
