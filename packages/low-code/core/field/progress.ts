import { isEmptyValue } from '../values/paths'

/** A stored fraction as the percentage that a bar shows: 0.29 is 29, more than 1 is full. */
export const percentOf = (fraction: unknown): number => {
  const value = Number(fraction)
  if (isEmptyValue(fraction) || Number.isNaN(value)) return 0
  return Math.min(100, Math.max(0, Math.round(value * 10_000) / 100))
}
