import { servicePath } from '@/common/api/paths'
import { sysAPI } from '@/common/api/sysPaths'
import { http } from '@/common/request/http'
import { sendOnce, withMark } from '@/common/request/sendOnce.api'

export const sendFeedback = (feedback: { content: string; images: string }, from: object): Promise<unknown> =>
  sendOnce(servicePath('system/feedback'), feedback, undefined, from)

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
/** `from`: the form that it is written in. A new picture after a lost answer makes no second request. */
export const submitPartyschoolAction = ({ captcha, rid, ...told }: Registration, from: object): Promise<unknown> =>
  withMark(
    sysAPI().partyschool.send,
    told,
    (requestId) => http.post(sysAPI().partyschool.send, { ...told, captcha, rid, requestId }),
    from,
  )
