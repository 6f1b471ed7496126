/** One screen of the cards at hand, how many screens there are, and which comes next: after the last one the first. */
export function screenOf<Card>(cards: readonly Card[], page: number, rows = 2): { cards: Card[]; count: number; next: number } {
  const size = Math.max(1, rows * 2)
  const count = Math.ceil(cards.length / size)
  return { cards: cards.slice((page - 1) * size, page * size), count, next: page < count ? page + 1 : 1 }
}
