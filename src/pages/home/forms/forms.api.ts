import { servicePath } from '@/common/api/paths'
import { sysAPI } from '@/common/api/sysPaths'
import { http } from '@/common/request/http'
import { sendOnce } from '@/common/request/sendOnce.api'

export const sendFeedback = (feedback: { content: string; images: string }): Promise<unknown> =>
  sendOnce(servicePath('system/feedback'), feedback)

/** A request to be trained at the institution; `rid` names the picture that the code was read from. */
export interface Registration {
  name: string
  company: string
  duty: string
  phone: string
  email: string
  captcha: string
  rid: number
}
export const submitPartyschoolAction = (form: Registration): Promise<unknown> =>
  http.post(sysAPI().partyschool.send, form)
