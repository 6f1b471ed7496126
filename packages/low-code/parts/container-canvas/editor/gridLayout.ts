import type { Cells } from '../cells'

/** Something on the grid, with the limits that its kind sets. */
export interface GridItem extends Cells {
  i: string
  minW?: number
  maxW?: number
  minH?: number
  maxH?: number
}

const byPlace = (one: Cells, other: Cells) => one.y - other.y || one.x - other.x
const within = (value: number, least: number, most: number) => Math.max(least, Math.min(value, most))
const overlap = (one: Cells, other: Cells) =>
  one.x < other.x + other.w && other.x < one.x + one.w && one.y < other.y + other.h && other.y < one.y + one.h

/** The lowest edge: the first row that is free on all its width. */
export const bottomOf = (items: readonly Cells[]): number => Math.max(0, ...items.map(({ y, h }) => y + h))

/** The cells that an item gets when it is wanted there: inside the columns, and in the size that its kind allows. */
function allowed(item: GridItem, wanted: Partial<Cells>, columns: number): Cells {
  const { minW = 1, maxW = columns, minH = 1, maxH = Infinity } = item
  const { x, y, w, h } = { ...item, ...wanted }
  const width = within(Math.round(w), Math.min(minW, columns), Math.min(maxW, columns))
  return {
    x: within(Math.round(x), 0, columns - width),
    y: Math.max(0, Math.round(y)),
    w: width,
    h: within(Math.round(h), minH, maxH),
  }
}

/**
 * Moves or resizes an item, or puts a new one there. Whatever stands in its way goes down, and pushes on what stands
 * below; the others stay where they are. The grid has no end at the bottom, so there is always room.
 */
export function placeItem<Item extends GridItem>(
  items: readonly Item[],
  moved: Item,
  wanted: Partial<Cells>,
  columns: number,
): Item[] {
  const placed: Item[] = [{ ...moved, ...allowed(moved, wanted, columns) }]
  const others = items.filter(({ i }) => i !== moved.i).sort(byPlace)
  for (const item of others) {
    let { y } = item
    for (let hit; (hit = placed.find((one) => overlap(one, { ...item, y })));) y = hit.y + hit.h
    placed.push(y === item.y ? item : { ...item, y })
  }
  return placed.sort(byPlace)
}

/**
 * The same on a phone, where all stand one below another without gaps. An item that moves changes places with those whose
 * middle it passes; one that grows keeps its place.
 */
export function stackItem<Item extends GridItem>(
  items: readonly Item[],
  moved: Item,
  { y, h = moved.h }: Partial<Cells>,
): Item[] {
  const own = { ...moved, y: y ?? moved.y, h: Math.max(1, Math.round(h)) }
  const at = (item: Cells) => (y === undefined ? item.y : item.y + item.h / 2)
  let row = 0
  return [...items.filter(({ i }) => i !== moved.i), own]
    .sort((one, other) => at(one) - at(other))
    .map((item) => {
      const placed = { ...item, x: 0, w: 1, y: row }
      row += item.h
      return placed
    })
}
