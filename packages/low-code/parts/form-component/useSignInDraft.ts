import { reactive, watch } from 'vue'
import { useDraft } from '@/common/draft/useDraft'
import { useLoginStore } from '@/common/stores/login/login.store'
import type { FormValue } from '../../core/field/records'
import type { useRecord } from '../../core/field/useRecord'
import { usePage } from '../../core/page'
import { copy } from '../../core/values/copy'
import type { useUnsaved } from './useUnsaved'

/**
 * A sign-in that runs out doesn't cost the form: the member who comes back to it finds what they had typed. At no other
 * time is a draft kept, as elsewhere: only the author of a page knows what sends its form, and what was sent would stand in
 * the next one.
 */
export function useSignInDraft(record: ReturnType<typeof useRecord>, unsaved: ReturnType<typeof useUnsaved>) {
  const page = usePage()
  const login = useLoginStore()
  const typed = reactive<{ value?: FormValue }>({})
  const draft = useDraft('lowCode', `${page.pageId} ${JSON.stringify(page.query)}`, undefined, typed)
  watch(
    () => login.isLogin,
    (isLogin) => {
      if (!isLogin && unsaved.isUnsent()) typed.value = record.value()
    },
    { flush: 'sync' },
  )
  return {
    /** Once the record stands in the form; a draft for an earlier state of it is out of date. */
    open(stored: FormValue): void {
      draft.open(JSON.stringify(stored))
      if (!typed.value) return
      unsaved.begin()
      record.takeBack(copy(typed.value))
      typed.value = undefined
    },
  }
}
