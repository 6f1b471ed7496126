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
