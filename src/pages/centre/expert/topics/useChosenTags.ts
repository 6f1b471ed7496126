import { onScopeDispose } from 'vue'
import { useAnswer } from '@/common/answer/useAnswer'
import { toast } from '@/common/feedback/feedback'
import { t } from '@/common/i18n/i18n'
import { leavePage } from '@/common/navigation/navigation'
import { onReturn } from '@/common/navigation/onReturn'
import { useAskStore } from '@/common/stores/ask/ask.store'
import { useSendAndLeave } from '@/components/frame/Popup/useSendAndLeave'
import type { PostTag } from '@/contracts/ask'
import { getProfileExpertDetail, setProfileTopic } from '../../shared/expert.api'

const MOST = 5
/** The picker has its topics: the search page over it goes on with its choice, also if nothing is left of it. */
let isBegun = false
/** Saved on the search page: the picker behind it is done as well. */
let isSaved = false

/**
 * The topics under which an expert answers. Saving replaces them all, so the choice begins with those that the expert
 * has: nothing can be saved before they are known.
 */
export function useChosenTags({ isSearch = false } = {}) {
  const ask = useAskStore()
  const present = useAnswer(async () => {
    if (isSearch && isBegun) return true
    const { expertTopics } = await getProfileExpertDetail()
    for (const tag of [...ask.selectTags]) ask.DEL_EXPERT_TAG(tag)
    for (const { topic } of expertTopics ?? []) if (topic) ask.ADD_EXPERT_TAG(topic)
    isBegun ||= !isSearch
    return true
  })
  if (!isSearch) {
    onScopeDispose(() => (isBegun = false))
    isSaved = false
    onReturn(() => isSaved && leavePage())
  }

  const isChosen = ({ id }: PostTag): boolean => ask.selectTags.some((tag) => tag.id === id)
  const toggle = (tag: PostTag): void => (isChosen(tag) ? ask.DEL_EXPERT_TAG(tag) : ask.ADD_EXPERT_TAG(tag))

  const { isSubmitting, submit: save } = useSendAndLeave(async () => {
    if (ask.selectTags.length > MOST) return toast(t('mrl.102810') + MOST + t('mrl.102606'))
    await setProfileTopic({ topics: JSON.stringify(ask.selectTags.map(({ id }) => ({ topicId: id }))) })
    toast(t('mrl.102811'))
    isSaved = true
    return true
  })
  return { ask, present, isChosen, toggle, save, isSubmitting }
}
