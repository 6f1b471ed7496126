/** A live room to open. What came last is kept, so that a refused entry can be tried again. */
export interface OpenLive {
  id: string
  /** Empty or missing: the live service of the container; 7: the other one; else the caller's own code of its kind (2 to 17). */
  newliveType?: number | string
  /** Takes the caller's place in the history. */
  isReplace?: boolean
  /** From a section of a subject or course: 6, and the subject's or course's id. */
  type?: number
  businessId?: string
  /** The business home that the member came from. */
  branchId?: string
  homeConfigId?: string
  activityType?: number
}

export interface OpenResearch {
  researchQuestionaryId: string
  branchId?: string
  homeConfigId?: string
  /** From the member's own activities. */
  meActivity?: boolean
}

/** A questionnaire or assessment that belongs to a course, subject, class or live room. */
export interface OpenBoundResearch {
  id: string
  /** The owner. */
  businessId: string
  /** "course" or "subject" for their assessments; the activity's type from the list of a class. */
  type?: 'course' | 'subject' | number
  sectionId?: string
  /** Time window, milliseconds. */
  start?: number
  end?: number
  notAddHistoryRecord?: boolean
  /** From the assessments of a class: empty, and the class's status and start. */
  businessIds?: string
  status?: number
  classStartTime?: number
}

/** An activity of another site, or a subject that is one (`subjectType` 3). */
export interface ExternalActivity {
  id: string
  name?: string
  url?: string
  type?: number | string
  isOutSubject?: 1
  subjectType?: number
  [field: string]: unknown
}

declare module '@/common/dispatch' {
  interface Actions {
    /** Opens a live room from anywhere: checks access and chooses the page by service and host. */
    goGenseeInspect: (live: OpenLive) => Promise<void>
    /** True when the member lectures that live. */
    validateLecturer: (live: { id: string; newliveType?: number | string }) => Promise<boolean>
    /** Rates a live room: two points a star. Resolves with the new average. */
    submitScore: (score: {
      businessId: string
      score: number
      businessType?: number
      isLive?: boolean
    }) => Promise<{ avgScore?: number }>

    /** Open a questionnaire: checks access, then shows it or says why not. */
    research_activity_access: (research: OpenResearch) => Promise<void>
    before_research: (research: OpenBoundResearch) => Promise<void>

    /** Opens the page or link of an outside activity. */
    gotoEexternalActivity: (activity: ExternalActivity) => Promise<void>
    /** Outside activities by ids, joined with ",". */
    getExternalActivityIds: (query: { ids: string }) => Promise<ExternalActivity[]>
  }
}
