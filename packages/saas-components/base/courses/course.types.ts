/** A course or subject as homes list it. */
export interface HomeCourseSubjectItem {
  id: string
  name: string
  coverPath?: string
  /** 2 a subject; 0, or nothing, a course. */
  businessType?: number
  /** 3: a subject that is an outside activity, which `url` leads to. */
  subjectType?: number
  url?: string
  visits?: number
}
