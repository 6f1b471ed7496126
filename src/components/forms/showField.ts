const KEYBOARD_OPENS = 400
/** Between a field and what covers the page under it: a counter or an error fits in. */
const MARGIN = 28

const opensKeyboard = (target: EventTarget | null): target is HTMLInputElement | HTMLTextAreaElement =>
  (target instanceof HTMLTextAreaElement ||
    (target instanceof HTMLInputElement && !/^(button|checkbox|file|radio|range|reset|submit)$/.test(target.type))) &&
  !target.readOnly

function scrollerOf(element: HTMLElement): HTMLElement | undefined {
  for (let box = element.parentElement; box; box = box.parentElement) {
    if (box.scrollHeight > box.clientHeight && /auto|scroll/.test(getComputedStyle(box).overflowY)) return box
  }
  return undefined
}

/** Scrolls a field out from under the bar of buttons and the keyboard. */
function bringOut(field: HTMLElement): void {
  const scroller = scrollerOf(field)
  if (!scroller) return
  const { top, bottom } = scroller.getBoundingClientRect()
  const bars = [...scroller.querySelectorAll('.ui-foot')]
    .filter((bar) => !bar.contains(field))
    .map((bar) => bar.getBoundingClientRect().top)
  const screen = window.visualViewport
  const end = Math.min(bottom, screen ? screen.offsetTop + screen.height : window.innerHeight, ...bars)
  const place = field.getBoundingClientRect()
  const covered = Math.min(place.bottom + MARGIN - end, place.top - top)
  if (covered > 0) scroller.scrollTop += covered
}

/** Listens on a form (`@focusin`): the field that is written in stays in view, whatever opens under it. A directive's code would load with the page. */
export function showField({ target: field, currentTarget: form }: FocusEvent): void {
  if (!opensKeyboard(field)) return
  const screen = window.visualViewport ?? window
  // Rows above may grow: an error, a picture.
  const rows = new ResizeObserver(() => follow())
  // A field that is taken out of the page tells no blur.
  const follow = () => (document.activeElement === field ? bringOut(field) : stop())
  const opening = setTimeout(() => {
    if (document.activeElement === field) field.scrollIntoView({ block: 'center', behavior: 'smooth' })
  }, KEYBOARD_OPENS)
  function stop(): void {
    clearTimeout(opening)
    rows.disconnect()
    screen.removeEventListener('resize', follow)
    field!.removeEventListener('input', follow)
    field!.removeEventListener('blur', stop)
  }
  if (form instanceof Element) rows.observe(form)
  screen.addEventListener('resize', follow)
  field.addEventListener('input', follow)
  field.addEventListener('blur', stop)
}
