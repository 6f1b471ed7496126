import { computed, nextTick, ref, type ComputedRef } from 'vue'

const CONTROLS = 'input, textarea, select, button'

/** Takes the member to the first field that says what is wrong, in the topmost dialog or else on the page. */
async function focusError(): Promise<void> {
  await nextTick()
  const dialogs = document.querySelectorAll('[role=dialog]')
  const field = (dialogs[dialogs.length - 1] ?? document).querySelector<HTMLElement>(
    '[aria-invalid=true], [data-wrong]',
  )
  field?.scrollIntoView({ block: 'center' })
  const control = field?.matches(CONTROLS) ? field : field?.querySelector<HTMLElement>(CONTROLS)
  control?.focus({ preventScroll: true })
}

interface FieldErrors<Field extends string> {
  /** For the fields' `error`. */
  errors: ComputedRef<Partial<Record<Field, string>>>
  /** Before sending: false when something is wrong, and the focus goes there. */
  check: () => boolean
}

/** What is wrong with a form, by field. `rules` reads the form's values: nothing is said before the first try to send, and what was mended is quiet at once. */
export function useFieldErrors<Field extends string>(
  rules: () => Record<Field, string | false | undefined>,
): FieldErrors<Field> {
  const isTried = ref(false)
  const errors = computed(() => {
    const found: Partial<Record<Field, string>> = {}
    if (isTried.value)
      for (const [field, text] of Object.entries(rules()) as [Field, string | false | undefined][])
        if (text) found[field] = text
    return found
  })
  function check(): boolean {
    isTried.value = true
    const isRight = !Object.keys(errors.value).length
    // A form that is emptied after it was sent says nothing.
    if (isRight) isTried.value = false
    else void focusError()
    return isRight
  }
  return { errors, check }
}
