/*
 * Opens the editor for one profile field and resolves with whether something was saved. The record
 * and the company's rules are read afresh first, and canOpen decides on both.
 */
import type { Actions } from '@/common/dispatch'
import { showFailure } from '@/common/feedback/feedback'
import { mountOver } from '@/common/navigation/mountOver'
import { askHere } from '@/common/navigation/stillHere'
import { canOpen } from './fields'
import { visiblePersonInfo } from './person.api'
import { useProfileStore } from './person.store'
import PersonEditor from './PersonEditor.vue'

export const editPerson: Actions['editPerson'] = async (field) => {
  const known = await askHere(() => Promise.all([useProfileStore().getMySelfMessage(), visiblePersonInfo()])).catch(
    showFailure,
  )
  // A failed reading leaves known empty and ends here as false, like a field that may not be
  // opened.
  if (!known || !canOpen(field, ...known)) return false
  return new Promise((resolve) => {
    const remove = mountOver(PersonEditor, {
      field,
      person: known[0],
      onClose: (isSaved: boolean) => {
        remove()
        resolve(isSaved)
      },
    })
  })
}
