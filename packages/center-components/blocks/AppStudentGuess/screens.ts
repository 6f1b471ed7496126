/** One screen of the cards at hand, how many screens there are, and which comes next: after the last one the first. New cards may fill fewer screens than the member has turned. */
export function screenOf<Card>(
  cards: readonly Card[],
  turned: number,
  rows = 2,
): { cards: Card[]; count: number; next: number } {
  const size = Math.max(1, rows * 2)
  const count = Math.ceil(cards.length / size)
  const page = turned > count ? 1 : turned
  return { cards: cards.slice((page - 1) * size, page * size), count, next: page < count ? page + 1 : 1 }
}
