import { nextTick, onScopeDispose, watch, type Ref } from 'vue'

const CONTROLS =
  'a[href], button, input, select, textarea, iframe, audio[controls], video[controls], [contenteditable="true"], [tabindex]'

const controlsIn = (panel: HTMLElement) =>
  [...panel.querySelectorAll<HTMLElement>(CONTROLS)].filter(
    (element) =>
      element.tabIndex >= 0 && !(element as HTMLButtonElement).disabled && element.getClientRects().length > 0,
  )

/** The panels that hold the focus, the topmost last. */
const panels: HTMLElement[] = []

function holdTab(event: KeyboardEvent): void {
  const panel = panels[panels.length - 1]
  if (event.key !== 'Tab' || !panel?.contains(event.target as Node)) return
  const controls = controlsIn(panel)
  const [first, last] = [controls[0], controls[controls.length - 1]]
  const at = document.activeElement
  if (first && !event.shiftKey && at === last) first.focus()
  else if (last && event.shiftKey && (at === first || at === panel)) last.focus()
  else if (first) return
  event.preventDefault()
}

function bringBack({ target }: FocusEvent): void {
  const panel = panels[panels.length - 1]
  // A dialog of the kit that was opened from here may take the focus.
  if (panel && target instanceof Element && !panel.contains(target) && !target.closest('.van-popup'))
    panel.focus({ preventScroll: true })
}

function hold(panel: HTMLElement): void {
  if (!panels.length) {
    document.addEventListener('keydown', holdTab, true)
    document.addEventListener('focusin', bringBack)
  }
  panels.push(panel)
}

function release(panel: HTMLElement): void {
  const at = panels.indexOf(panel)
  if (at >= 0) panels.splice(at, 1)
  if (panels.length) return
  document.removeEventListener('keydown', holdTab, true)
  document.removeEventListener('focusin', bringBack)
}

let isGivingBack = false
/** A dialog that closes gives the focus back to where it was: nobody has tapped there. */
export const isFocusGivenBack = (): boolean => isGivingBack

/** Takes the focus into the panel while it is open, keeps it there, and gives it back afterwards. */
export function useFocusInside(panel: Ref<HTMLElement | null>, isOpen: Ref<boolean>): void {
  let held: HTMLElement | undefined
  let before: HTMLElement | null = null

  function end(): void {
    if (!held) return
    const hadFocus = held.contains(document.activeElement) || document.activeElement === document.body
    release(held)
    held = undefined
    if (!hadFocus || !before?.isConnected) return
    isGivingBack = true
    before.focus({ preventScroll: true })
    isGivingBack = false
  }

  watch(
    isOpen,
    async (open) => {
      if (!open) return end()
      before = document.activeElement as HTMLElement | null
      await nextTick()
      if (!panel.value || !isOpen.value || held) return
      held = panel.value
      hold(held)
      if (!held.contains(document.activeElement))
        (held.querySelector<HTMLElement>('[autofocus]') ?? held).focus({ preventScroll: true })
    },
    { immediate: true },
  )
  onScopeDispose(end)
}
