/*
 * Sends a member's first password of their own, and confirms a desktop's sign-in, whose key
 * travels in the query while the body stays undefined.
 */
import { servicePath } from '@/common/api/paths'
import { http } from '@/common/request/http'
import { sysLoginPaths } from '@/components/sign-in/service/paths'

export const firstUpdatePersonPwdAction = (body: { pword: string; encrypt: true }): Promise<void> =>
  http.post(servicePath('human/password/first-update'), body)
/** `result` "1": the desktop is signed in. */
export const confirmDesktop = (params: object): Promise<{ result?: string } | null> =>
  http.put(sysLoginPaths().loginqrCode, undefined, { params })
