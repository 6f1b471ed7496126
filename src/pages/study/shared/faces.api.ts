import { servicePath } from '@/common/api/paths'
import { sysAPI } from '@/common/api/sysPaths'
import { http } from '@/common/request/http'
import type { FaceCollection } from '@/contracts/courseActions'

export const faceCollectAPI = (photo: { examId: string; imageType: 1; currentCount: number; image: string; examRecordId: string }): Promise<FaceCollection> =>
  http.post(servicePath('exam/face/collect'), photo, { emulateJSON: true })
export const pauseExamAPI = (pause: Record<string, unknown>): Promise<unknown> => http.post(servicePath('exam/face/pause'), pause)

export const validatePassword = (check: { accessSecret: string; encrypt: true }): Promise<{ status: number }> => http.post(sysAPI().pswCheck, check)
/** A face is nobody else's business: it goes out enciphered. */
export const addUpdateFace = (photo: { imageStr: string }): Promise<{ error_code: number }> => http.post(servicePath('human/face/add-update'), photo, { encrypt: true })
