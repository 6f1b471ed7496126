import { onScopeDispose, ref, type Ref } from 'vue'
import { errorMessage } from '@/common/feedback/errorCodes'
import { showFailure, toast } from '@/common/feedback/feedback'
import { masked } from '@/common/feedback/masked'
import { t } from '@/common/i18n/i18n'
import { currentPage } from '@/common/navigation/navigation'
import { isRefused } from '@/common/request/failure'
import type { PersonRecord } from '@/contracts/profile'
import type { PersonFields } from '../person.api'
import { useProfileStore } from '../person.store'

/** What every dialog gets from its host. It begins with the value of then: each opening makes a new dialog. */
export interface PersonEditProps {
  /** The field's value as it stands. */
  textVal?: string | number
  companyId?: string
  /** The member's kind of credential. */
  credentialName?: string
}
export interface PersonEditEmits {
  close: [isSaved: boolean]
}

interface PersonEdit {
  /** What is wrong with the value, and with the code that proves it. */
  fieldMessage: Ref<string>
  codeMessage: Ref<string>
  /** Writes a failure into its line; who has gone back meanwhile sees none any more, and is told otherwise. */
  tell: (line: Ref<string>, failure: unknown) => void
  /** Rejects when nothing was saved: with the failure, or with nothing when there was nothing to send. */
  submitClick: (fields: PersonFields, valid: unknown) => Promise<void>
  /** The same for dialogs that have nothing more to do about a refusal. */
  save: (fields: PersonFields, valid: unknown) => Promise<void>
}

/**
 * Saves one field of the member's profile and closes the dialog. `hasLine`: the dialog shows `fieldMessage`. `hasArrived`
 * tells from the member's record that it was saved though the answer got lost: a code can't be used again.
 */
export function usePersonEditMixin(
  emit: (event: 'close', isSaved: boolean) => void,
  { hasLine = false, hasArrived }: { hasLine?: boolean; hasArrived?: (person: PersonRecord) => boolean } = {},
): PersonEdit {
  const fieldMessage = ref('')
  const codeMessage = ref('')
  let isOpen = true
  let isSending = false
  let isUnsure = false
  const readBack = () =>
    useProfileStore()
      .getMySelfMessage()
      .then(hasArrived, () => false)
  async function edit(fields: PersonFields): Promise<void> {
    try {
      await useProfileStore().edit(fields)
    } catch (failure) {
      isUnsure ||= !isRefused(failure)
      if (!hasArrived || !isUnsure || !(await readBack())) throw failure
    }
  }
  onScopeDispose(() => (isOpen = false))

  function tell(line: Ref<string>, failure: unknown): void {
    if (isOpen) line.value = errorMessage(failure)
    else showFailure(failure)
  }
  async function send(fields: PersonFields): Promise<void> {
    isSending = true
    try {
      await masked(() => edit(fields))
    } catch (failure) {
      if (hasLine) tell(fieldMessage, failure)
      else showFailure(failure)
      throw failure
    } finally {
      isSending = false
    }
    toast(t('mrl.105243'))
    const store = useProfileStore()
    const known = store.profileMySelfMessage
    // The record that can't be read again is out of date, unless it was read since: its page then offers to load it.
    if (currentPage().name !== 'home')
      store.getMySelfMessage().catch(() => {
        if (store.profileMySelfMessage === known) store.profileMySelfMessage = undefined
      })
    emit('close', true)
  }
  const submitClick = (fields: PersonFields, valid: unknown) => (valid && !isSending ? send(fields) : Promise.reject())

  return {
    fieldMessage,
    codeMessage,
    tell,
    submitClick,
    save: (fields, valid) =>
      submitClick(fields, valid).catch((failure: unknown) => void (failure && console.warn('profile', failure))),
  }
}
