import { oauthAddress, servicePath } from '@/common/api/paths'
import { http } from '@/common/request/http'
import type { AuthToken } from '@/common/identity/session.types'

/** Enciphered by the caller, but for the picture itself. */
export interface FaceLogin {
  company_name: string
  /** Model and system version of the phone. */
  terminal: string
  system: string
  client_id: string
  imageStr: string
  userid?: string
}
export const faceLogin = (body: FaceLogin): Promise<AuthToken> => http.post(oauthAddress('face-login'), body)

/** The member's own face, as it is kept for signing in. */
const FACE = servicePath('human/face/sign-in')
export const getFace = (): Promise<{ faceExistence: boolean }> => http.get(FACE)
export const saveFace = (body: { imageStr: string }): Promise<void> => http.post(FACE, body)
export const deleteFace = (): Promise<void> => http.delete(FACE)
