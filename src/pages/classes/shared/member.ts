import type { CurrentUser } from '@/common/identity/session.types'
import { root } from '@/common/root'
import { cachedFirstData, whenFirstData } from '@/common/session/session'

/** Who is here, also right after a reload, when that is still on its way. */
export const whenMember = async (): Promise<CurrentUser | undefined> => root.global.currentUser ?? (cachedFirstData() ?? await whenFirstData()).currentUser
export const memberId = async (): Promise<string | undefined> => (await whenMember())?.id
