/*
 * Joins loading, draft and sending for one form. load puts the saved values into the caller's form
 * object and opens the draft after that; submit checks, saves and then clears the draft.
 */
import { useAnswer } from '@/common/answer/useAnswer'
import { useDraft } from '@/common/draft/useDraft'
import { toast } from '@/common/feedback/feedback'
import { refusal } from '@/common/feedback/refusal'
import { t } from '@/common/i18n/i18n'
import { useSendAndLeave } from '@/components/frame/Popup/useSendAndLeave'

/** A form that adds a saved record, or changes the one with that id. The service gives only whole lists. */
export function useSavedForm<Item extends { id: string }, Form extends object>({
  kind,
  id = '',
  form,
  getList,
  fill,
  check,
  save,
}: {
  kind: string
  id?: string
  form: Form
  getList: () => Promise<Item[]>
  fill: (item: Item) => Partial<Form>
  check: () => boolean
  save: (id: string | undefined) => Promise<unknown>
}) {
  const draft = useDraft(kind, id, undefined, form)
  const { face, load } = useAnswer(async () => {
    if (id) {
      // The record is picked from the whole list; one that was deleted meanwhile ends in a
      // refusal, before the draft opens.
      const own = (await getList()).find((item) => item.id === id)
      if (!own) throw refusal('mrl.payment.gone')
      Object.assign(form, fill(own))
    }
    draft.open()
    return true
  })
  const { submit } = useSendAndLeave(async () => {
    if (!check()) return
    await save(id || undefined)
    // Stands after the save: if that throws, the draft is still there for another try.
    draft.clear()
    toast(t('mrl.105071'))
    return true
  })
  return { face, load, submit }
}
