/*
 * Loads three settings in the background as soon as the composable is called, each into a ref that
 * the returned values read. The general check comes first; skills and sources are requested side
 * by side once it has passed, and neither waits for the other.
 */
import { computed, ref } from 'vue'
import { quietly } from '@/common/quietly'
import { CREATION, EXPERTS } from '../shared/chat.types'
import { memberInfo } from '../shared/memberInfo'
import { getAiConfig, getAigcAppConfig, getSourceConfig, type Audience } from './chat.api'

const FOLLOW_UPS = 'AIGC_CHAT_RELATION_QUESTIONS_CONFIG'

/** Whether the member may use the assistant, and which of its skills. What can't be learnt counts as open: the service refuses by itself. */
export function useAccess() {
  const hasAuth = ref(true)
  const audienceStatus = ref<Partial<Audience>>({})
  const sourceObj = ref<Record<string, { isShowSource?: boolean }>>({})

  quietly('assistant', async () => {
    // A failed check yields true, so the two requests below still go out.
    const isOpen = await getAiConfig().catch((failure: unknown) => {
      console.info('assistant', failure)
      return true
    })
    hasAuth.value = Boolean(isOpen)
    if (!isOpen) return
    quietly(
      'skills',
      getAigcAppConfig({ memberId: memberInfo().memberId }).then((flags) => {
        // An empty reply keeps `{}`: `closedSkills` closes a skill on exactly 0, so a missing
        // status leaves it open.
        if (flags) audienceStatus.value = flags
      }),
    )
    quietly(
      'sources',
      getSourceConfig().then((list) => {
        sourceObj.value = Object.fromEntries((list ?? []).map((record) => [record.key, record]))
      }),
    )
  })
  return {
    hasAuth,
    closedSkills: computed(() => [
      ...(audienceStatus.value.domainExpertStatus === 0 ? [EXPERTS] : []),
      ...(audienceStatus.value.assistantStatus === 0 ? [CREATION] : []),
    ]),
    // No record means yes, also while the list is still loading; a record without `isShowSource:
    // true` means no.
    hasFollowUps: () => !sourceObj.value[FOLLOW_UPS] || sourceObj.value[FOLLOW_UPS].isShowSource === true,
  }
}
