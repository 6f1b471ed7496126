import { ref, type Ref } from 'vue'
import { errorMessage } from '@/common/feedback/errorCodes'
import { showFailure, toast } from '@/common/feedback/feedback'
import { masked } from '@/common/feedback/masked'
import { t } from '@/common/i18n/i18n'
import { currentPage } from '@/common/navigation/navigation'
import { quietly } from '@/common/quietly'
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
  /** Rejects when nothing was saved: with the failure, or with nothing when there was nothing to send. */
  submitClick: (fields: PersonFields, valid: unknown) => Promise<void>
  /** The same for dialogs that have nothing more to do about a refusal. */
  save: (fields: PersonFields, valid: unknown) => Promise<void>
}

/** Saves one field of the member's profile and closes the dialog. `hasLine`: the dialog shows `fieldMessage`. */
export function usePersonEditMixin(
  emit: (event: 'close', isSaved: boolean) => void,
  { hasLine = false } = {},
): PersonEdit {
  const fieldMessage = ref('')
  const codeMessage = ref('')
  let isSending = false

  async function send(fields: PersonFields): Promise<void> {
    isSending = true
    try {
      await masked(() => useProfileStore().edit(fields))
    } catch (failure) {
      if (hasLine) fieldMessage.value = errorMessage(failure)
      else showFailure(failure)
      throw failure
    } finally {
      isSending = false
    }
    toast(t('mrl.105243'))
    if (currentPage().name !== 'home') quietly('profile', useProfileStore().getMySelfMessage())
    emit('close', true)
  }
  const submitClick = (fields: PersonFields, valid: unknown) => (valid && !isSending ? send(fields) : Promise.reject())

  return {
    fieldMessage,
    codeMessage,
    submitClick,
    save: (fields, valid) =>
      submitClick(fields, valid).catch((failure: unknown) => void (failure && console.warn('profile', failure))),
  }
}
