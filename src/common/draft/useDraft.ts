import { onScopeDispose, watch } from 'vue'
import { isBlank } from '@/common/html/isBlank'
import { onSessionChange } from '@/common/identity/forget'
import { memberId } from '@/common/identity/memberId'
import { randomId } from '@/common/randomId'
import { formMark } from '@/common/request/sendOnce.api'
import { keepStored, readStored } from '@/common/stored'

type Basis = number | string
interface Draft {
  basis: Basis
  form: object
  /** Sent, left and opened again, it is one thing. */
  mark: string
}

/**
 * What is typed stays on the phone, under the member's own name, until it is sent. `kind` and `name` say what it is
 * for ("homework", its id), `basis` when that was last changed on the server: a draft for an earlier state is out of
 * date. Without a basis nothing is kept until `open` is called: the form is still to be filled with what the server has.
 *
 * However often it is changed, left and sent, it is one thing until no word of it is left; what is written then is
 * another. `words` gives them where something may stay chosen without any, such as a topic; elsewhere any change counts.
 */
export function useDraft(kind: string, name: string, basis: Basis | undefined, form: object, words?: () => string) {
  const key = `${kind}_${memberId()}_${name}`
  /** The form as it stood before anything was typed. */
  let untouched: string | undefined
  /** The draft as this form has found or left it. */
  let own = localStorage.getItem(key)

  const hasWords = () => JSON.stringify(form) !== untouched && !(words && isBlank(words()))

  /** Lays what was typed over the form. Where nothing else tells the state on the server, the form as it stands does. */
  function open(next: Basis = JSON.stringify(form)): void {
    basis = next
    untouched = JSON.stringify(form)
    own = localStorage.getItem(key)
    const kept = readStored<Partial<Draft>>(key, {})
    if (kept.basis !== basis) return
    Object.assign(form, kept.form)
    formMark(form, hasWords() ? kept.mark : undefined)
  }
  if (basis !== undefined) open(basis)

  function forget(): void {
    // Whoever left while it was sent may have opened it again, and written on.
    if (own === localStorage.getItem(key)) localStorage.removeItem(key)
  }
  function keep(): void {
    if (untouched === undefined) return
    // What is written from here on doesn't replace what may stand by now.
    if (!hasWords()) formMark(form, randomId())
    if (JSON.stringify(form) === untouched) return forget()
    keepStored(key, { basis: basis!, form, mark: formMark(form) } satisfies Draft)
    own = localStorage.getItem(key)
  }
  const stop = watch(() => form, keep, { deep: true })
  // The end of a sign-in empties the stores that a form may stand in: the member has taken nothing back.
  onScopeDispose(onSessionChange(stop))

  return {
    open,
    /** What stands was saved on the server, and the member may go on. */
    renew(next: Basis): void {
      forget()
      open(next)
    },
    /** It was sent. */
    clear(): void {
      stop()
      forget()
    },
  }
}
