import { bus } from '@/common/bus'
import { http } from '@/common/request/http'
import { idPath, servicePath } from './paths'

/** What can be followed, as the service numbers it. */
export const FOLLOWED = { expert: 1, topic: 2, question: 3, article: 4, share: 5 } as const

declare module '@/common/bus' {
  interface BusEvents {
    /** The member follows something from now on: wherever it is shown, it takes the follow's id. */
    followed: [businessId: string, followId: string]
    /** A follow has ended. */
    unfollowed: [followId: string]
  }
}

/** Answers the follow's record, whose id ends it. */
export async function attentionApi(follow: { businessId: string; businessType: number }): Promise<{ id: string }> {
  const record = await http.post<{ id: string }>(servicePath('mix-biz/attention'), follow)
  if (record?.id) bus.emit('followed', follow.businessId, record.id)
  return record
}

/** `result` 1: it has ended. */
export async function cancelAttentionApi(followId: string): Promise<{ result: number }> {
  const answer = await http.delete<{ result?: number } | null>(servicePath(`mix-biz/attention/${idPath(followId)}`))
  // Some answer nothing when it is done.
  const result = answer?.result ?? 1
  if (result === 1) bus.emit('unfollowed', followId)
  return { result }
}
