/*
 * Checks the map's pure functions on one small tree: which nodes show, whose words they carry, how
 * names are cut and what the links join.
 */
import { expect, test } from 'vitest'
import type { CoachMapNode } from '../coach.types'
import { drawMap, guidanceOwner, shortName, shownNodes, toggle } from './graph'

const node = (id: string, parentId = '', more: Partial<CoachMapNode> = {}): CoachMapNode => ({
  id,
  parentId,
  name: id,
  ...more,
})
/**
 * Two top nodes: `a` holds the point `a1` and the part `a2`, with `a21` one level further down.
 */
const nodes = [
  node('a', '', { guidanceFlag: 1 }),
  node('b'),
  node('a1', 'a', { levelType: 2 }),
  node('a2', 'a'),
  node('a21', 'a2'),
]
const shown = (open: Set<string>) => shownNodes(nodes, open).map(({ id }) => id)

// Closing `a` drops `a2` from the open set too, so opening `a` again shows `a2` but not `a21`.
test('a node opens one level, closes with all below it, and opens again with its children once', () => {
  let open = toggle(toggle(new Set(), 'a', nodes), 'a2', nodes)
  expect(shown(open)).toEqual(['a', 'b', 'a1', 'a2', 'a21'])
  open = toggle(open, 'a', nodes)
  expect(shown(open)).toEqual(['a', 'b'])
  expect(shown(toggle(open, 'a', nodes))).toEqual(['a', 'b', 'a1', 'a2'])
  expect(shown(toggle(new Set(['a', 'a2']), '0', nodes))).toEqual(['a', 'b'])
})

// `a1` borrows from `a`, which has the flag; `a2` is no point and has none itself, so it gets
// nothing.
test('small nodes have the words of their parent, others their own', () =>
  expect(nodes.map((one) => guidanceOwner(one, nodes))).toEqual(['a', '', 'a', '', '']))

test('long names are cut, and every node hangs from its parent or the project', () => {
  expect([shortName('一二三四五六七八九十'), shortName('一二三四五六七八九十一')]).toEqual([
    '一二三四五六七八九十',
    '一二三四五六七八九十...',
  ])
  const [series] = drawMap({ id: '7' }, nodes, { litId: 'a', texts: [], middle: [1, 1] }).series as {
    links: object[]
  }[]
  // `b` has an empty parent, which becomes the root's id.
  expect(series!.links).toContainEqual({ source: '0', target: 'b' })
  expect(series!.links).toContainEqual({ source: 'a2', target: 'a21' })
})
