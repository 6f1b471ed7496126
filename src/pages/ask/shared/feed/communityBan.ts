import { ref } from 'vue'
import { forbiddenKeyApi } from '@/common/api/system.api'
import { onSessionChange } from '@/common/identity/forget'
import { quietly } from '@/common/quietly'

const COMMUNITY = 7
/** Several parts of a page ask at once: one answer is for all. */
let asking: ReturnType<typeof forbiddenKeyApi> | undefined
const askOnce = () => (asking ??= forbiddenKeyApi(COMMUNITY).finally(() => (asking = undefined)))
const isForbidden = ref(false)
const isShowHistory = ref(true)
onSessionChange(() => {
  isForbidden.value = false
  isShowHistory.value = true
})

/** Whether the member may write in the community, and see what others wrote there. Asked by each page itself: an address can say anything. */
export function useCommunityBan() {
  const ask = () =>
    quietly(
      'who is muted',
      askOnce().then(({ estoppelBool, showHistory }) => {
        isForbidden.value = estoppelBool
        isShowHistory.value = showHistory
      }),
    )
  ask()
  return { isForbidden, isShowHistory, ask }
}
