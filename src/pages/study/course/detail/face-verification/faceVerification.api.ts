import { servicePath } from '@/common/api/paths'
import { http } from '@/common/request/http'
import type { FaceCheckGatherHour } from '@/contracts/players'

export interface FacePlace {
  courseId: string
  sectionId: string
}
export interface FacePoint extends FacePlace {
  gatherHour: number
}
/** A photo for a check, as it was stored. */
export interface FaceCheckRequest extends FacePoint {
  /** The phone's clock, in milliseconds. */
  gatherTime: number
  compensateGatherHours?: string
  imageUrl: string
  attachmentId: string
}
export interface FaceCheckAnswer {
  success?: boolean
  /** The faces match. */
  result?: boolean
  /** The member may go on without this check. */
  supportRound?: boolean
}

const check = (path = '') => servicePath(`course-study/face-check${path}`)
const IDENTITY = servicePath('human/face/identity')

export const getFaceCheckGatherHoursApi = (params: FacePlace): Promise<FaceCheckGatherHour[]> =>
  http.get(check('/gather-hours'), { params: { ...params } })
export const faceCheckApi = (photo: FaceCheckRequest): Promise<FaceCheckAnswer> => http.post(check(), photo)
/** For the photo that has just become the member's face on file. */
export const registerFaceApi = (photo: FaceCheckRequest): Promise<FaceCheckAnswer> =>
  http.post(check('/register'), photo)
export const roundFaceCheckApi = (point: FacePoint): Promise<unknown> => http.post(check('/round'), point)
export const submitAuditFaceCheckApi = (point: FacePoint): Promise<unknown> => http.post(check('/audit'), point)
/** 2: approved. */
export const getAuditStatusApi = (params: FacePoint): Promise<{ auditStatus?: number }> =>
  http.get(check('/audit'), { params: { ...params } })

/** Whether the member's name and identity card are on file. */
export const getMemberIdentity = (): Promise<{ result?: boolean }> => http.get(IDENTITY)
export interface RealName {
  fullName: string
  idCard: string
}
export const updateFullNameApi = (identity: RealName): Promise<{ result?: boolean; errorCode?: number }> =>
  http.post(IDENTITY, identity, { encrypt: true })
/** 0: a face is on file. */
export const getFace = (): Promise<{ error_code?: number | string }> => http.get(servicePath('human/face/on-file'))
