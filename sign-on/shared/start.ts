/** Whether the app itself shows this page in a frame; of a page of another site nothing can be read. */
function isInApp(page: Window): boolean {
  if (page === page.parent) return false
  try {
    if ('mrlVue' in page.parent) return true
  } catch {
    // Another site's.
  }
  return isInApp(page.parent)
}

/** A text in the app could hold this page in a frame, and sign its reader in as somebody else. */
export function start(page: () => Promise<void>): void {
  if (isInApp(window)) console.warn('no sign-on inside the app')
  else void page()
}
