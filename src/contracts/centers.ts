/** The signed-in supervisor. */
export interface DirectorRecord {
  fullName: string
  name?: string
  organizationId: string
  memberDetail?: { headPortraitPath?: string }
  majoyPosition?: { name?: string }
}

/** Study of one member of the team. */
export interface TeamStudyRow {
  memberId: string
  member: { fullName: string; majoyPosition?: { name?: string } }
  organizationId: string
  organizationName?: string
  /** Finished and assigned items. */
  complete: number
  total: number
}

export interface StudentFinishStatus {
  /** Milliseconds. */
  completeTime: number
  memberName: string
  businessType: number
  name: string
}

declare module '@/common/dispatch' {
  interface Actions {
    getUserInfo: () => Promise<DirectorRecord>
    getTeamStudyList: (query: {
      page: number
      pageSize: number
      name?: string
      department?: string
      sort?: number | string
      type?: number | string
    }) => Promise<{ items: TeamStudyRow[]; recordCount: number; options?: { memberPositions?: string } }>
    /** By member id: the supervisor may see that member's position study. Takes `options.memberPositions` as it came. */
    getPositionStatusApi: (query: { memberPositions?: string }) => Promise<Record<string, boolean | number>>
    studentFinishStatusApi: (query: {
      page: number
      pageSize: number
      totalSize: number
      sourceScope?: string | number
    }) => Promise<{ items: StudentFinishStatus[]; recordCount: number }>
    /** The classes that a class teacher looks after. */
    getManageClassListApi: (query: {
      page: number
      pageSize: number
      isApp: 1
      status?: number | string
      businessType?: number | string
    }) => Promise<{ items: ({ id: string; status: number } & Record<string, unknown>)[]; recordCount: number }>
  }
}
