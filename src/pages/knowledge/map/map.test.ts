/*
 * Checks the graph steps and the text helpers of the map as plain functions, without chart or
 * service. A graph of one member and two branches is grown step by step, each step taking the
 * graph that the last one returned; tables of input and result then cover disc labels and short
 * figures.
 */
import { expect, test } from 'vitest'
import { shortFigure } from './components/shortFigure'
import { addChildren, labelOf, type MapGraph, type MapNode, startGraph, tapNode } from './graph'
import { KINDS } from './map.types'

const course = (id: string) => ({ id, name: id, disType: KINDS.course })
const node = (graph: MapGraph, name: string): MapNode => graph.nodes.find((one) => one.name === name)!
const names = ({ nodes }: MapGraph) => nodes.map(({ name }) => name)
/**
 * Taps first and adds after, since the tap cuts away deeper levels and puts the node into the path
 * that addChildren skips.
 */
function open(graph: MapGraph, name: string, ...children: string[]): MapGraph {
  const tapped = node(graph, name)
  return addChildren(tapNode(graph, tapped).graph, tapped, children.map(course))
}
const start = () => startGraph('me', ['content', 'tags'], (branch) => branch)

test('a branch opens and closes, and takes the deeper levels with it', () => {
  const opened = open(open(start(), 'content', 'a', 'b'), 'a', 'c')
  expect(names(opened)).toEqual(['me', 'content', 'tags', 'a', 'b', 'c'])
  expect(opened.path.map(({ name }) => name)).toEqual(['content', 'a'])

  // "b" is on level 2 like "a", so "c" on level 3 goes and "b" takes the place of "a" in the path.
  const other = tapNode(opened, node(opened, 'b'))
  expect([other.isOpen, names(other.graph), other.graph.path.map(({ name }) => name)]).toEqual([
    false,
    ['me', 'content', 'tags', 'a', 'b'],
    ['content', 'b'],
  ])
  const closed = tapNode(opened, node(opened, 'content'))
  expect([closed.isOpen, names(closed.graph), closed.graph.links.length]).toEqual([true, ['me', 'content', 'tags'], 2])
})

test('what stands in the graph gets a line, the member and the way there nothing', () => {
  // "b" stands there already and only gets a link, "me" and "content" are skipped as middle and
  // path, and the second "c" adds a link but no node.
  const graph = open(open(start(), 'content', 'a', 'b'), 'a', 'b', 'me', 'content', 'c', 'c')
  expect(names(graph)).toEqual(['me', 'content', 'tags', 'a', 'b', 'c'])
  expect(graph.links.filter(({ source }) => source === 'a').map(({ target }) => target)).toEqual(['b', 'c', 'c'])
})

test.for([
  ['三个字', '三个字'],
  ['四个字吧', '四个\n字吧'],
  ['一共六个字吧', '一共六\n个字吧'],
  ['这个名字有九个字', '这个名\n字有九...'],
  ['My Content', 'My\nContent'],
  ['Certified In-house Lecturers', 'Certified\nIn-house…'],
])('%s stands in its disc', ([name, label]) => expect(labelOf(name!)).toBe(label))

test.for([
  [undefined, '-'],
  [0, '-'],
  [12.5, '12.5'],
  [999, '999'],
  [1000, '1k'],
  [1234, '1.23k'],
  [9999, '9.99k'],
  [10_000, '1w'],
] as const)('%s hours read as %s', ([value, text]) => expect(shortFigure(value)).toBe(text))
