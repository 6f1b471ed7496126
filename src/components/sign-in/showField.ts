const KEYBOARD_OPENS = 400

/** Listens on a form: phones open the keyboard over the field that was tapped. Not the directive, whose code would load with the page. */
export function showField({ target }: FocusEvent): void {
  if (!(target instanceof HTMLInputElement)) return
  setTimeout(() => {
    if (document.activeElement === target) target.scrollIntoView({ block: 'center', behavior: 'smooth' })
  }, KEYBOARD_OPENS)
}
