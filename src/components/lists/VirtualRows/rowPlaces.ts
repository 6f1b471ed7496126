export type RowKey = string | number

/** Shorter lists are drawn whole: there is nothing to win. */
export const FEW = 40

/** Where the rows of a long list stand. What was never drawn counts with the height of an average row. */
export class RowPlaces {
  private keys: readonly RowKey[] = []
  private readonly heights = new Map<RowKey, number>()
  private average = 64
  private isAverageKnown = false
  /** Tops of all rows and, last, the end of the list; made when needed. */
  private tops: number[] | undefined

  setKeys(keys: readonly RowKey[]): void {
    this.keys = keys
    this.tops = undefined
  }

  /** Takes the distance from each row's top to the next one's, margins included. */
  measure(rows: { key: RowKey; height: number }[]): void {
    for (const { key, height } of rows) {
      if (this.heights.get(key) === height) continue
      this.heights.set(key, height)
      this.tops = undefined
    }
    // Taken once: an average that goes on changing would move whatever hasn't been drawn yet. Few rows don't tell it.
    if (this.isAverageKnown || this.keys.length <= FEW || !rows.length) return
    this.average = rows.reduce((sum, { height }) => sum + height, 0) / rows.length
    this.isAverageKnown = true
    this.tops = undefined
  }

  /** The list has another width now. */
  forget(): void {
    this.heights.clear()
    this.isAverageKnown = false
    this.tops = undefined
  }

  isKnown(from: number, to: number): boolean {
    return this.keys.slice(from, to).every((key) => this.heights.has(key))
  }

  topOf(index: number): number {
    if (!this.tops) {
      let top = 0
      this.tops = [0, ...this.keys.map((key) => (top += this.heights.get(key) ?? this.average))]
    }
    return this.tops[Math.min(index, this.keys.length)] ?? 0
  }

  /** The last row that begins at or above that height. */
  indexAt(y: number): number {
    let [low, high] = [0, this.keys.length]
    while (low < high) {
      const middle = (low + high + 1) >> 1
      if (this.topOf(middle) <= y) low = middle
      else high = middle - 1
    }
    return low
  }
}
