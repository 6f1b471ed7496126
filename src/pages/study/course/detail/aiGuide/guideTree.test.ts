/*
 * Checks how the guide's flat list becomes a sorted tree, how a second is matched to a part, and
 * how guidance is filtered before it is stored.
 */
import { expect, test } from 'vitest'
import { takeGuidance } from './guidance'
import { below, listToTree, nodeAt } from './guideTree'

const node = (id: string, levelType: number, order: number, parentId = '') => ({
  id,
  name: id,
  levelType,
  order,
  parentId,
})

test('the tree stands in its order, whatever the order of the list', () => {
  const tree = listToTree([
    node('c', 1, 3),
    node('a2', 1, 2, 'a'),
    node('b', 1, 1),
    node('a', 2, 9),
    node('a1', 1, 1, 'a'),
    node('a11', 1, 1, 'a1'),
    node('lost', 1, 5, 'gone'),
  ])
  // "a" leads in spite of its order 9, because level 2 beats level 1. The others share a level and
  // go by order: 1, 3, 5. "lost" names a missing parent, so it stands at the top.
  expect(tree.map(({ id }) => id)).toEqual(['a', 'b', 'c', 'lost'])
  expect(below(tree[0]!).map((row) => `${row.depth} ${row.node.id}`)).toEqual(['1 a1', '2 a11', '1 a2'])
})

test('a second belongs to one part alone', () => {
  const parts = [
    { id: '0', name: '' },
    { id: '1', name: '', newBeginTime: '0', newEndTime: '60' },
    { id: '2', name: '', newBeginTime: 60, newEndTime: 90 },
  ]
  // 60 ends part 1 and begins part 2, so it counts for part 2 alone; 90 is past the last end and
  // gives -1. The part without times never matches, and times given as text are compared as
  // numbers.
  expect([0, 59, 60, 90].map((second) => nodeAt(parts, second))).toEqual([1, 1, 2, -1])
})

test('guidance is clean, and its text free of every tag', () => {
  const [one] = listToTree([node('a', 1, 1)])
  takeGuidance(one!, '<p style="color: red">Lock it<b>&nbsp;first</b></p><script>alert(1)</script>')
  expect([one!.content.includes('<script'), one!.pureContent.replace(/\s/g, ' ')]).toEqual([
    false,
    expect.stringMatching(/^Lock it first/),
  ])
  expect(one!.pureContent).not.toContain('style')
})
