let count = 0
let before = ''

/** Holds the page still while at least one overlay stands; the function that comes back ends its hold. */
export function stopPageScroll(): () => void {
  const { style } = document.body
  if (!count++) before = style.overflow
  style.overflow = 'hidden'
  let isHeld = true
  return () => {
    if (isHeld && !--count) style.overflow = before
    isHeld = false
  }
}
