/** Minutes as "1h30min". */
export function liveDuration(minutes = 0): string {
  // 90 gives "1h30min", 120 gives "2h" and 0 an empty text.
  const hours = Math.floor(minutes / 60)
  return `${hours ? `${hours}h` : ''}${minutes % 60 ? `${minutes % 60}min` : ''}`
}
