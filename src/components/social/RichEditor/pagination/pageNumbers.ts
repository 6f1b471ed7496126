export const GAP = '...'

/** The numbers that a bar offers at page `current` of `all`, with gaps where others lie between. The last page is only shown when it is near. */
export function pageNumbers(current: number, all: number): (number | typeof GAP)[] {
  const numbers = (from: number, to: number) =>
    Array.from({ length: Math.max(0, to - from + 1) }, (_, index) => from + index)
  if (all <= 3) return numbers(1, all)
  const left = all - current
  const start = Math.max(1, Math.max(1, current - 2) - Math.max(0, 2 - left))
  return [
    ...(start === 1 ? [] : [1]),
    ...(current > 4 && all > 6 ? [GAP] : []),
    ...numbers(start, Math.min(current + 2, all)),
    ...(left > 2 ? [GAP] : []),
  ] as (number | typeof GAP)[]
}
