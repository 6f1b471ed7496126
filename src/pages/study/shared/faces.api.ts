import { servicePath } from '@/common/api/paths'
import { sysAPI } from '@/common/api/sysPaths'
import type { Actions } from '@/common/dispatch'
import { http } from '@/common/request/http'

export const faceCollectAPI: Actions['faceCollectAPI'] = (photo) =>
  http.post(servicePath('exam/face/collect'), photo, { emulateJSON: true })
export const pauseExamAPI: Actions['pauseExamAPI'] = (pause) => http.post(servicePath('exam/face/pause'), pause)

export const validatePassword: Actions['validatePassword'] = (check) => http.post(sysAPI().pswCheck, check)
/** A face is nobody else's business: it goes out enciphered. */
export const addUpdateFace: Actions['addUpdateFace'] = (photo) =>
  http.post(servicePath('human/face/add-update'), photo, { encrypt: true })
