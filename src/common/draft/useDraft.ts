import { ref, watch } from 'vue'
import { confirmBox } from '@/common/feedback/feedback'
import { t } from '@/common/i18n/i18n'
import { useLeaveQuestion } from '@/common/navigation/leaveQuestion'
import { root } from '@/common/root'
import { keepStored, readStored } from '@/common/stored'

interface Draft {
  basis: number
  form: object
}

/**
 * What is typed stays on the phone, under the member's own name, until it is sent. `kind` and `name` say what it is
 * for ("homework", its id), `basis` when that was last changed on the server: a draft for an earlier state is out of
 * date. Only a phone without room for it asks before the page is left.
 */
export function useDraft(kind: string, name: string, basis: number, form: object): { clear: () => void } {
  const key = `${kind}_${root.global.currentUser?.id ?? ''}_${name}`
  const kept = readStored<Partial<Draft>>(key, {})
  if (kept.basis === basis) Object.assign(form, kept.form)

  const isLost = ref(false)
  const stop = watch(
    () => form,
    () => (isLost.value = !keepStored(key, { basis, form } satisfies Draft)),
    { deep: true },
  )
  useLeaveQuestion(
    () =>
      !isLost.value ||
      confirmBox({ message: t('mrl.draft.noRoom'), confirmButtonText: t('mrl.draft.leave'), danger: true }),
  )

  return {
    clear() {
      stop()
      isLost.value = false
      localStorage.removeItem(key)
    },
  }
}
