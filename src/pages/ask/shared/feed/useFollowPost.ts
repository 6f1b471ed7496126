import { attentionApi, cancelAttentionApi, FOLLOWED } from '@/common/api/follows.api'
import { toast } from '@/common/feedback/feedback'
import { t } from '@/common/i18n/i18n'
import { useSubmit } from '@/components/frame/Popup/useSubmit'
import { ARTICLE, type OwnMark, type PostType, SHARE } from '../posts.types'
import { reportPost } from './useLike'

/** Whatever is neither an article nor a share is followed as a question. */
const kindOf = (type: PostType) =>
  ({ [ARTICLE]: FOLLOWED.article, [SHARE]: FOLLOWED.share } as const)[type as 2] ?? FOLLOWED.question

/** Follows a post, or ends that. Wherever it stands it hears of it (`useKnownPosts`). */
export const useFollowPost = () =>
  useSubmit(async ({ id, type, attention }: { id: string; type: PostType; attention: OwnMark }) => {
    const own = attention?.id
    reportPost(own ? 'unfollow' : 'follow', id, type)
    try {
      if (!own) await attentionApi({ businessId: id, businessType: kindOf(type) })
      else if ((await cancelAttentionApi(own)).result !== 1) return
      toast(t(own ? 'mrl.105207' : 'mrl.105177'), { duration: 1000 })
    } catch (failure) {
      console.warn('follow', failure)
      toast(t(own ? 'mrl.104758' : 'mrl.104757'), { duration: 1000 })
    }
  })
