import { nextTick, shallowRef } from 'vue'

interface WrongField {
  /** Says at the field what is wrong with it, and brings the member there. */
  mark: (field: string, text: string) => void
  /** What to show at the field. */
  errorOf: (field: string) => string | undefined
  /** Listens on the form (`@input`): whoever types is mending it. */
  clear: () => void
}

export function useWrongField(): WrongField {
  const wrong = shallowRef<{ field: string; text: string }>()
  return {
    mark(field, text) {
      wrong.value = { field, text }
      void nextTick(() => document.querySelector<HTMLElement>('input[aria-invalid="true"]')?.focus())
    },
    errorOf: (field) => (wrong.value?.field === field ? wrong.value.text : undefined),
    clear: () => void (wrong.value = undefined),
  }
}
