/*
 * Builds trees from flat lists in both ways, from a given root with `getTree` and from the whole
 * list with `toTrees`, and looks up the way to a node.
 */
import { expect, test } from 'vitest'
import { getTree, toTrees, wayTo } from './tree'

test('a flat list becomes a tree in its order, with the names above; what lies below itself is left out', () => {
  const entry = (id: string, parentId: string, sequence = 0) => ({ id, parentId, name: id.toUpperCase(), sequence })
  // `root` itself stands below `a11`, which closes a ring; `getTree` must end there. `x` and `y`
  // hang on each other and are never reached from `root`.
  const list = [
    entry('c', 'root', 3),
    entry('a', 'root', 1),
    entry('b', 'root', 2),
    entry('a1', 'a'),
    entry('a11', 'a1'),
    entry('root', 'a11'),
    entry('x', 'y'),
    entry('y', 'x'),
  ]
  const tree = getTree(list, { id: 'root' })
  expect(tree.map(({ id, pname }) => [id, pname])).toEqual([
    ['a', undefined],
    ['b', undefined],
    ['c', undefined],
  ])
  const [below] = tree[0]!.children
  expect([below!.pname, below!.children[0]!.pname, below!.children[0]!.children]).toEqual(['A>', 'A>A1>', []])
  expect(wayTo(tree, 'a11')?.map(({ id }) => id)).toEqual(['a', 'a1'])
  expect(wayTo(tree, 'x')).toBeUndefined()
})

test('whose parent is missing stands on top; numbers become texts', () => {
  // 2 comes before its parent 1, so parents must be found whatever the order.
  const list = [{ id: 2, parentId: 1, levelType: 2 }, { id: 1 }, { id: 3, parentId: 9 }, { id: 4, parentId: 2 }]
  const [first, second, ...others] = toTrees(list, true)
  expect([first!.id, second!.id, others]).toEqual(['1', '3', []])
  expect(first!.children).toMatchObject([{ key: '2', selectable: true, children: [{ id: '4', selectable: false }] }])
})
