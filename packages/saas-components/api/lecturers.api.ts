import { servicePath } from '@/common/api/paths'
import { http } from '@/common/request/http'

/** A lecturer whom a company shows on a home. */
export interface ShownLecturer {
  id: string
  lecturerId?: string
  /** The same in older records. */
  lectureId?: string
  lecturerName: string
  lecturer?: {
    memberId?: string
    headPortraitPath?: string
    levelName?: string
    rootOrgShortName?: string
    rootOrgName?: string
    organizationName?: string
  }
}
export const homeLecturers = (params: {
  moduleHomeConfigId: string
  size: number
  morePage?: boolean
}): Promise<ShownLecturer[]> => http.get(servicePath('training/home-lecturer'), { params })
