const cut = (value: number) => String(Math.floor(value * 100) / 100)

/** Hours and credits in few characters: 1234 is 1.23k, 10000 is 1w. */
export function shortFigure(value?: number | null): string {
  if (!value) return '-'
  const digits = String(Math.trunc(value)).length
  if (digits < 4) return String(value)
  return digits === 4 ? `${cut(value / 1000)}k` : `${cut(value / 10_000)}w`
}
