/** What a judge types becomes a number with at most one decimal, and no more than the maximum. Cleaned first: "1e1" is no 10. */
export function readScore(typed: string, max: 10 | 100): string {
  const [whole = '', ...rest] = typed
    .replace(/[^\d.]/g, '')
    .replace(/^\.+/, '')
    .split('.')
  const decimals = rest.join('').slice(0, 1)
  const text = `${whole.replace(/^0+(?=\d)/, '')}${rest.length ? `.${decimals}` : ''}`
  return Number(text) > max ? String(max) : text
}
/** As it is sent: 8.5 is 850. */
export const inHundredths = (score: string): number => Math.round(Number(score) * 100)
