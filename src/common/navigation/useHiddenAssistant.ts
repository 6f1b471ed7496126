import { onActivated, onDeactivated, onMounted, onScopeDispose } from 'vue'
import { dispatch } from '@/common/dispatch'
import { quietly } from '@/common/quietly'

/**
 * For pages on which the assistant's button would lie over what is written or tapped in a hurry. It comes back while
 * another page stands before a kept one.
 */
export function useHiddenAssistant(): void {
  let isHidden = false
  const hide = (hides: boolean) => {
    if (hides === isHidden) return
    isHidden = hides
    quietly('assistant', dispatch('showAiEnter', !hides))
  }
  onMounted(() => hide(true))
  onActivated(() => hide(true))
  onDeactivated(() => hide(false))
  onScopeDispose(() => hide(false))
}
