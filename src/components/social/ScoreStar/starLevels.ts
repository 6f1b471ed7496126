/** The smallest step not below the rating. Rounded first, or 0.1 + 0.2 would reach the next step. */
export function raiseToStep(rating: number, increment: number, maxRating: number): number {
  const steps = Math.ceil(Number((rating / increment).toFixed(6)))
  return Math.min(maxRating, Number((steps * increment).toFixed(2)))
}

/** How full each star is, in whole percent. */
export function fillLevels(rating: number, maxRating: number): number[] {
  return Array.from({ length: maxRating }, (_, index) => Math.round(100 * Math.min(1, Math.max(0, rating - index))))
}

/** The rating under a pointer: `position` is its place inside star `id`, in percent. */
export function ratingAt(
  { id, position }: { id: number; position: number },
  isRtl: boolean,
  maxRating: number,
): number {
  const part = (isRtl ? 100 - position : position) / 100
  return Math.min(maxRating, Number((id + part - 1).toFixed(2)))
}
