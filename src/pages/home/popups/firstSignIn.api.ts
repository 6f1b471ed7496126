import { idPath, servicePath } from '@/common/api/paths'
import { http } from '@/common/request/http'

/** What the company lets its members change by themselves. */
export const visiblePersonInfo = (): Promise<{
  canEditPhoneNumber?: boolean
  canEditEmail?: boolean
  editable?: Record<string, boolean | undefined>
} | null> => http.get(servicePath('human/member/visible-person-info'))
/** The settings of the first sign-in are done. */
export const setFirst = (memberId: string): Promise<unknown> =>
  http.put(servicePath(`human/member/first/${idPath(memberId)}`))
