import { currentMember } from '@/bridge/offline/member'
import type { CurrentUser } from '@/common/identity/session.types'
import { whenFirstData } from '@/common/session/session'

/** Who is here, also right after a reload, when that is still on its way. */
export const whenMember = async (): Promise<CurrentUser | undefined> =>
  currentMember() ?? (await whenFirstData()).currentUser
export const memberId = async (): Promise<string | undefined> => (await whenMember())?.id
