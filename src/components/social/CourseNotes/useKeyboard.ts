import { useEventListener } from '@vueuse/core'
import type { Ref } from 'vue'
import { isAndroid } from '@/common/platform/platform'

/** Tells when the phone's keyboard comes up and goes down. On Android Back closes it and leaves the focus: there the page's height tells. */
export function useKeyboard(area: Ref<HTMLElement | null>, tell: (isUp: boolean) => void): void {
  const height = document.body.clientHeight
  let isUp = false
  function change(next: boolean): void {
    if (next !== isUp) tell((isUp = next))
  }
  if (isAndroid)
    useEventListener(
      window,
      'resize',
      () => area.value?.offsetParent && change(height - document.body.clientHeight > 50),
    )
  else {
    const isWritten = ({ target }: FocusEvent) =>
      (target as Element).matches('input:not([type=checkbox]), [contenteditable=true]')
    useEventListener(area, 'focusin', (event: FocusEvent) => isWritten(event) && change(true))
    useEventListener(area, 'focusout', () => change(false))
  }
}
