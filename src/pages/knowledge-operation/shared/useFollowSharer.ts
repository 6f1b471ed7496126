import { bus } from '@/common/bus'
import { showFailure, toast } from '@/common/feedback/feedback'
import { t } from '@/common/i18n/i18n'
import { attentionAndCollectApiBuryPoint } from '@/common/reports/reports'
import { codeOf } from '@/common/request/failure'
import { useSubmit } from '@/components/frame/Popup/useSubmit'
import { submitFollow } from './article.api'
import { ABOUT } from './knowledge.types'

/** The account is the member's own. */
const OWN = 700519
/** Whatever follows or collects tells why it couldn't. */
export const showFollowFailure = (failure: unknown): void =>
  codeOf(failure) === OWN ? toast(t('mrl.499787160141041664'), { duration: 1000 }) : showFailure(failure)

/** Follows a sharer, or ends that; `isFollowed` is how it stands now. */
export const useFollowSharer = () =>
  useSubmit(async (id: string, isFollowed: boolean) => {
    const attentionFlag = !isFollowed
    try {
      await submitFollow({ businessId: id, businessType: ABOUT.sharer, attentionFlag })
      void attentionAndCollectApiBuryPoint({ businessId: id, attentionFlag })
      bus.emit('sharerFollowed', id, attentionFlag)
      toast(t(attentionFlag ? 'mrl.105177' : 'mrl.118730'), { duration: 1000 })
    } catch (failure) {
      showFollowFailure(failure)
    }
  })
