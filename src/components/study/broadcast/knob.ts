/** Where a knob stands whose left edge follows the finger, and how much of the way that is. */
export function placeAt(finger: number, track: number, knob: number): { left: number; percent: number } {
  const way = track - knob
  if (way <= 0) return { left: 0, percent: 0 }
  const left = Math.min(way, Math.max(0, finger))
  return { left, percent: Math.floor((left / way) * 100) }
}
