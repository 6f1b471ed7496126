/** A tenth of the colour, for the ground behind a text in it. */
const PALE = 0.1
const alpha = (value: number) => Math.round(value).toString(16).toUpperCase().padStart(2, '0')

export function tintOf(color: string, style: string): string {
  if (style !== 'status5' && style !== 'status6') return color
  if (color.length === 7) return color + alpha(255 * PALE)
  return color.length === 9 ? color.slice(0, 7) + alpha(Number.parseInt(color.slice(7), 16) * PALE) : color
}

/** "--" for what is no number. */
export function percentOf(fraction: unknown): number | '--' {
  const number = Number(fraction ?? NaN)
  return Number.isNaN(number) ? '--' : Math.round(Math.min(Math.max(number, 0), 1) * 100)
}
