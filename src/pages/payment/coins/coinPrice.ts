/** Hundredths of a yuan for so many coins, never rounded up. */
export function priceOf(count: number, rate: number): number {
  // 11 coins at 1.1 are ten yuan, not 9.99: the last digits of a division are noise.
  return Math.floor(Number(((count * 100) / rate).toFixed(6)))
}

export const MOST = 1_000_000
/** What the field keeps of a number that was typed; an empty one stays empty. */
export function readCount(typed: string): number | '' {
  if (!typed.trim()) return ''
  const count = Number(typed)
  if (Number.isNaN(count)) return ''
  return count < 0 ? 1 : Math.min(MOST, Math.trunc(count))
}
