/**
 * Fractions are kept in binary, and what is computed with them has rests: 10 × 19.99 is 199.89999999999998, and 1000.1 − 1000
 * is 0.10000000000002274. The decimal number that is meant lies next to it.
 */
export function withoutRest(value: number): number {
  if (Number.isInteger(value)) return value
  const exact = Number(value.toPrecision(15))
  const short = Number(exact.toFixed(6))
  return Math.abs(exact - short) < 1e-8 ? short : exact
}

/** With so many places after the point. Halves go away from zero: 17.9 × 0.25 is 4.48, though 4.47 in binary. */
export function toPlaces(value: number, places: number): number {
  if (Number.isInteger(value)) return value
  const scale = 10 ** places
  return (Math.sign(value) * Math.round(withoutRest(Math.abs(value) * scale))) / scale
}

/** A number that came as a text, to be computed with: 3 and 1 are 4, not 31. Longer ones than numbers can hold stay texts. */
export const numberOf = (text: string): number | string =>
  text.trim() !== '' && Math.abs(Number(text)) <= Number.MAX_SAFE_INTEGER ? Number(text) : text
