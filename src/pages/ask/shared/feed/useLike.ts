import { dispatch } from '@/common/dispatch'
import { toast } from '@/common/feedback/feedback'
import { t } from '@/common/i18n/i18n'
import { basePointNetRequest } from '@/common/reports/reports'
import { useSubmit } from '@/components/frame/Popup/useSubmit'
import type { OwnMark } from '../posts.types'
import { tellPostChange } from './knownPosts'

/** What is liked, as the service numbers it. */
export const LIKED = { reply: 1, answer: 2, article: 3, question: 4, share: 5 } as const
const POSTS: number[] = [LIKED.question, LIKED.article, LIKED.share, LIKED.reply]
/** `type`: of the post, or of an entry in a feed. */
export const likedKind = (type: number): number => POSTS[type - 1]!

/** Reports what the member does with a question or an article; the service takes no other kinds. */
export function reportPost(action_type: string, itemid: string, type: number): void {
  if (type === 1 || type === 2) void basePointNetRequest({ action_type, business_type: 'community', itemid })
}

interface Likeable {
  id: string
  praise: OwnMark
  praiseNum: number
}
/** Likes something, or takes that back. Wherever it stands it shows what the service has answered. */
export function useLike() {
  const { submit: zan, isSubmitting } = useSubmit(async ({ id, praise, praiseNum }: Likeable, kind: number) => {
    const own = praise?.id
    reportPost(own ? 'unlike' : 'like', id, POSTS.indexOf(kind) + 1)
    try {
      const answer = own
        ? await dispatch('deletePraise', { id: own })
        : await dispatch('setPraise', { objectId: id, objectType: kind })
      tellPostChange(id, {
        praise: { id: own ? null : (answer as OwnMark).id },
        praiseNum: Math.max(0, (praiseNum ?? 0) + (own ? -1 : 1)),
      })
      toast(t(own ? 'mrl.105206' : 'mrl.105164'), { duration: 1000 })
    } catch (failure) {
      console.warn('like', failure)
      toast(t(own ? 'mrl.104760' : 'mrl.104759'), { duration: 1000 })
    }
  })
  return { zan, isSubmitting }
}
