import { sysAPI } from '@/common/api/sysPaths'
import { http } from '@/common/request/http'

/** Nobody waits for it, and it ends no session. */
export const sendPoint = (form: object): Promise<unknown> =>
  http.post(sysAPI().inspectPoint, form, { emulateJSON: true, useErrorCapture: false })
