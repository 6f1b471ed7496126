/*
 * Checks the arithmetic of the grid without a browser. Blocks are written as keys such as
 * "0x3-0x11", read by `cellsOf`, moved by `placeItem` or `stackItem`, and written back by `keyOf`,
 * so that expectations read like stored layouts.
 */
import { expect, test } from 'vitest'
import { cellsOf, keyOf, placeStyle } from '../cells'
import { bottomOf, placeItem, stackItem, type GridItem } from './gridLayout'

const item = (i: string, key: string, limits: Partial<GridItem> = {}): GridItem => ({ i, ...cellsOf(key), ...limits })
const keys = (items: GridItem[]) => Object.fromEntries(items.map((one) => [one.i, keyOf(one)]))

test('cells are read, written and drawn alike', () => {
  expect(cellsOf('0x9-6x17')).toEqual({ x: 6, y: 0, w: 12, h: 10 })
  expect(keyOf(cellsOf('0x9-6x17'))).toBe('0x9-6x17')
  expect(placeStyle(cellsOf('0x9-6x17'), { rows: 24, columns: 24 })).toEqual({
    width: '50%',
    paddingBottom: '41.66666666666667%',
    top: '0%',
    left: '25%',
  })
})

test('what stands in the way makes room, the others stay', () => {
  const items = [item('a', '0x3-0x11'), item('b', '4x7-0x11'), item('c', '8x9-6x17'), item('d', '0x9-18x23')]
  // a lands on rows 3 to 6. b, from row 4, is pushed to 3 + 4 = 7 and so covers 7 to 10, which
  // pushes c from 8 to 11. d shares no column with them and stays.
  expect(keys(placeItem(items, items[0]!, { y: 3, x: 1 }, 24))).toEqual({
    a: '3x6-1x12',
    b: '7x10-0x11',
    c: '11x12-6x17',
    d: '0x9-18x23',
  })
})

test('nothing leaves the grid or its limits', () => {
  const own = item('a', '0x3-0x4', { minW: 5, maxW: 6 })
  // The width stays 5, so x 40 is held at 24 - 5 = 19.
  expect(keys(placeItem([own], own, { x: 40, y: -3 }, 24))).toEqual({ a: '0x3-19x23' })
  expect(keys(placeItem([own], own, { w: 9, h: 0 }, 24))).toEqual({ a: '0x0-0x5' })
})

test('however blocks are moved about, no two ever overlap', () => {
  let seed = 7
  // Random numbers from a fixed seed: each run makes the same moves, so a failure can be repeated.
  const next = (most: number) => (seed = (seed * 48271) % 2147483647) % most
  let items: GridItem[] = []
  for (let round = 0; round < 600; round++) {
    // An index one past the end finds nothing and brings in a new block.
    const one = items[next(items.length + 1)] ?? { i: `n${round}`, x: 0, y: 0, w: 1 + next(12), h: 1 + next(6) }
    // x runs from -3 to 26, so blocks are also pushed past both sides.
    items = placeItem(items, one, { x: next(30) - 3, y: next(40) - 3, h: 1 + next(8) }, 24)
    const covered = items.flatMap(({ x, y, w, h }) =>
      Array.from({ length: w * h }, (_, at) => `${x + (at % w)} ${y + Math.floor(at / w)}`),
    )
    expect(new Set(covered).size).toBe(covered.length)
    expect(items.every(({ x, y, w }) => x >= 0 && y >= 0 && x + w <= 24)).toBe(true)
    if (items.length > 25) items = items.filter(({ y }) => y < bottomOf(items) / 2)
  }
})

test('on a phone blocks stand one below another, and change places when one has passed the middle of the next', () => {
  const items = [item('a', '0x99-0x0'), item('b', '100x299-0x0'), item('c', '300x349-0x0')]
  const order = (y: number) => stackItem(items, items[0]!, { y }).map(({ i }) => i)
  // a is 100 high and b's middle lies at 200. At y 100 a's middle is 150 and the order stays; at
  // 160 it is 210 and a has passed b; at 900 it has passed c's 325 too.
  expect([order(100), order(160), order(900)]).toEqual([
    ['a', 'b', 'c'],
    ['b', 'a', 'c'],
    ['b', 'c', 'a'],
  ])
  expect(keys(stackItem(items, items[1]!, { h: 20 }))).toEqual({ a: '0x99-0x0', b: '100x119-0x0', c: '120x169-0x0' })
})
