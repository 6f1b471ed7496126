import { useEventListener } from '@vueuse/core'
import { onScopeDispose } from 'vue'
import { onSessionChange } from '@/common/identity/forget'
import { memberId } from '@/common/identity/memberId'
import { keepStored, readStored } from '@/common/stored'
import { usePage } from '../page'

/**
 * A sign-in that runs out doesn't cost what was typed, nor does a reload where a form has stored its first steps, or has
 * got no answer, or the app has to begin anew after a release: the member who comes back to the page finds it there, once.
 * At no other time is a draft kept, as elsewhere: only the author of a page knows what sends it, and what was sent would
 * stand in the next one. `typed` gives what is to be kept, or nothing.
 */
export function useSignInDraft<T>(name: string, typed: () => T | undefined): () => T | undefined {
  const page = usePage()
  const member = memberId()
  const key = `lowCode_${member}_${page.pageId} ${name} ${JSON.stringify(page.query)}`
  function keep(): void {
    // Guests have no name to come back under. A row of a sub-form comes back with its form; the next one is another.
    const draft = member && !page.appSubFormUid ? typed() : undefined
    if (draft) keepStored(key, draft)
  }
  onScopeDispose(onSessionChange(keep))
  const hasBegun = () => [...page.records.values()].some(({ isBegun, requestId }) => isBegun || requestId)
  useEventListener('pagehide', () => (hasBegun() || window.isOutdated) && keep())
  return () => {
    const draft = readStored<T | undefined>(key, undefined)
    localStorage.removeItem(key)
    return draft
  }
}
