export interface Named {
  id: string
  name: string
}

/** `id` "other": courses of companies outside the group. */
export type MemberCompany = Named

/** A course or subject as the resource pool gives it. */
export interface StudyRecord {
  id: string
  name: string
  /** "1" course, "2" subject. */
  resourceType?: string | number
  /** 3: a subject on another site, at `url`. */
  subjectType?: number
  url?: string
  coverPath?: string
  /** 2: priced in money, else in the tenant's coins. */
  payType?: number
  /** 0 members only, 1 paid, 2 free. */
  label?: number | null
  visits?: number
  /** Tenths. */
  avgScore?: number | null
  credit?: number | null
  courseHour?: number | null
  /** Hundredths. */
  coin?: number
  discountCoin?: number
}

export interface KnowledgeListEntry {
  id: string
  name: string
  /** Kind of file; 11 opens on computers only. */
  type: number
  uploadMember?: { fullName?: string } | null
  /** Of ten. */
  avgScore?: number
  description?: string
  /** Points that a download costs. */
  integral?: number
  downloadMemberCount?: number
  browseCount?: number
}

export interface GuessCard {
  id: string
  name: string
  /** 2: a subject. */
  businessType: number
  coverPath?: string
  courseTime?: number
  courseHour?: number
  credit?: number
  visits?: number
}
