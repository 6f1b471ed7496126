import { secondsOf } from './clock'

/** Where the cursor belongs in percent, or nothing while it is near enough. `current`, `duration`: the texts of the clock. */
export function cursorPlace(current: string, duration: string, left: string, pageWidth: number): number | undefined {
  const total = secondsOf(duration)
  const played = total ? (secondsOf(current) / total) * 100 : 0
  if (Math.abs(played - (parseFloat(left) || 0)) <= 2) return undefined
  return Math.max(0, played - (10 / pageWidth) * 100)
}

/** Some outside players leave their cursor behind when they begin in the middle. */
export function repairCursor(box: Element | null): void {
  const cursor = box?.querySelector<HTMLElement>('.prism-progress-cursor')
  if (!cursor) return
  const read = (name: string, fallback: string) =>
    box?.querySelector(`.prism-time-display .${name}`)?.textContent ?? fallback
  const place = cursorPlace(read('current-time', '0'), read('duration', '0.1'), cursor.style.left, window.innerWidth)
  if (place !== undefined) cursor.style.left = place ? `${place}%` : '0'
}
