import { oauthAddress } from '@/common/api/paths'
import { http } from '@/common/request/http'
import { PATIENCE } from '@/components/sign-in/service/signIn.api'

/** Whom the account belongs to, as far as a stranger may know: phone and e-mail come masked. */
export interface FoundMember {
  id: string
  phoneNumber?: string
  email?: string
  organizationId?: string
  /** The channel that the server chose: "email", "phoneNumber", or its own word for "either". */
  tempField?: string
}

/** Where the code goes. */
export interface Proof {
  userid: string
  organization_id: string
  verificationType: string
  key: string
  companyName: string
}

const send = <T>(path: string, body: object): Promise<T> =>
  http.post(oauthAddress(`password/${path}`), body, { timeout: PATIENCE })

export const confirmMemberAction = (body: {
  companyName: string
  name: string
  captcha: string
  captchaKey?: string
}): Promise<FoundMember> => send('confirm-member', body)
export const getMsgCodeAction = (body: Proof & { phoneNumber: string }): Promise<void> => send('message-code', body)
/** `otp` is good for one reset. */
export const validPhoneCodeAction = (body: {
  userid: string
  verificationCode: string
  companyName: string
}): Promise<{ otp: string }> => send('check-code', body)
export const validEmailLinkAction = (body: Proof & { email: string }): Promise<void> => send('email-link', body)
/** `newPword` is enciphered by the caller. */
export const resetPasswordAction = (body: { otp: string; newPword: string; companyName: string }): Promise<void> =>
  send('reset', body)
