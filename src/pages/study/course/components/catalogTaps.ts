const ONE_ACTION = 1000
let lastTap = -Infinity

/** Shared by all catalogues: a burst of taps starts one section. */
export function takesTap(now = performance.now()): boolean {
  const isFirst = now - lastTap > ONE_ACTION
  lastTap = now
  return isFirst
}

/** Back from a page that a tap has opened, the next one is meant. */
export const forgetTap = (): void => void (lastTap = -Infinity)

/** Files for which a course was opened, for as long as the app runs. */
export const openedAttachments = new Set<string>()
