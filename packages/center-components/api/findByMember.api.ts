import { servicePath } from '@/common/api/paths'
import { http } from '@/common/request/http'

/** A lecturer as the centre shows them; `id` is the lecturer's, not the member's. */
export interface LecturerRecord {
  id: string
  headPortraitPath?: string
  member?: { fullName?: string; name?: string; organization?: { id?: string } | null } | null
  lectureLevel?: { name?: string } | null
  /** Rich text. */
  content?: string
  techDays?: number
}

/** Panel and course block ask for the same record at once. Some hold the office and have none. */
export const findByMemberApi = (params: { memberId?: string }): Promise<LecturerRecord | null> =>
  http.get(servicePath('training/lecturer/find-center-info-by-member'), {
    params,
    cacheConfig: { isStorage: 'mrlStore', isCache: true, isExpires: 300 },
  })
