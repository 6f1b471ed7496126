import { http } from '@/common/request/http'
import { idPath, servicePath } from './paths'

export interface CollectRequest {
  businessId: string
  /** 1 a course, 5 a live, 7 knowledge. */
  businessType: string | number
  collectName?: string
  cover?: string
  uploadMemberId?: string
  collectionMemberCount?: number
  fileType?: number
}

const path = (id = '') => servicePath(`system/collect${id && `/${idPath(id)}`}`)

/** The member's record of a thing that was collected, empty when it wasn't. */
export const getStudyCollect = async (businessId: string): Promise<string> =>
  (await http.get<{ id?: string } | null>(path(), { params: { businessId } }))?.id ?? ''
/** The answer's `id` takes it back. `emulateJSON`: sent as a form, as lives are. */
export const collect = (item: CollectRequest, emulateJSON = false): Promise<{ id: string }> =>
  http.post(path(), item, { emulateJSON })
export const cancelCollect = (collectId: string): Promise<void> => http.delete(path(collectId))
