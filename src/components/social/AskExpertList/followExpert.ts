/*
 * Follows an expert or ends the follow, and chooses the page that an expert opens. Whether
 * `attention` has an id decides both the request and the words of the toast. The row handed in
 * isn't changed here.
 */
import { attentionApi, cancelAttentionApi, FOLLOWED } from '@/common/api/follows.api'
import { showFailure, toast } from '@/common/feedback/feedback'
import { t } from '@/common/i18n/i18n'
import { openPage } from '@/common/navigation/navigation'
import { root } from '@/common/root'
import { useSubmit } from '@/components/frame/Popup/useSubmit'
import type { CommunityExpert } from './experts.api'

/** One request at a time for all lists and pages; whoever shows the expert hears of it through `useFollowedRows`. */
export const { submit: followExpert } = useSubmit(async ({ id, attention }: CommunityExpert) => {
  try {
    // Ending a follow takes the id of the follow, not of the expert. Any result but 1 ends here
    // without the toast.
    if (!attention?.id) await attentionApi({ businessId: id, businessType: FOLLOWED.expert })
    else if ((await cancelAttentionApi(attention.id)).result !== 1) return
    toast(t(attention?.id ? 'mrl.105207' : 'mrl.105177'))
  } catch (failure) {
    showFailure(failure)
  }
})

export const isOwnExpert = ({ member }: CommunityExpert): boolean => member?.id === root.global.currentUser?.id
export const openExpert = (expert: CommunityExpert): Promise<void> =>
  openPage(isOwnExpert(expert) ? { name: 'profile-expert' } : { name: 'expertDetails', params: { id: expert.id } })
