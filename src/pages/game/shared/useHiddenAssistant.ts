import { onScopeDispose } from 'vue'
import { dispatch } from '@/common/dispatch'
import { quietly } from '@/common/quietly'

/** The assistant's button would lie over what is tapped in a hurry. */
export function useHiddenAssistant(): void {
  quietly('assistant', dispatch('showAiEnter', false))
  onScopeDispose(() => quietly('assistant', dispatch('showAiEnter', true)))
}
