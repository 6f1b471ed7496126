import { nextTick, onScopeDispose } from 'vue'

type Field = HTMLInputElement | HTMLTextAreaElement
const isField = (element: Element | null): element is Field =>
  element instanceof HTMLInputElement || element instanceof HTMLTextAreaElement

/** Types a text into the focused field, in place of what is selected there. */
export async function updateInputValue(text: string): Promise<void> {
  const field = document.activeElement
  if (!isField(field)) return
  const start = field.selectionStart ?? field.value.length
  field.value = field.value.slice(0, start) + text + field.value.slice(field.selectionEnd ?? start)
  field.dispatchEvent(new Event('input', { bubbles: true }))
  field.blur()
  await nextTick()
  field.focus()
  field.setSelectionRange(start + 1, start + 1)
}

/** The container's own keyboard calls it while the page is there. */
export function useTextInsertion(): void {
  Object.assign(window, { updateInputValue })
  onScopeDispose(() => Reflect.deleteProperty(window, 'updateInputValue'))
}
