import { expect, test } from 'vitest'
import type { CategoryNode } from '../../base/tree'
import { useCategory } from './useCategory'

const node = (id: string, ...children: CategoryNode[]): CategoryNode => ({ id, name: id, children })

test('below a category of the third level those of the fourth stand as tabs, until another one is chosen', () => {
  const third = node('third', node('fourth'), node('other'))
  const second = node('second', third)
  const { chooseCategory, tab, tabs, categoryId } = useCategory(() => [node('first', second)])
  expect([tabs.value, categoryId.value]).toEqual([[], undefined])
  chooseCategory(third)
  expect([tabs.value, categoryId.value]).toEqual([['mrl.105043', 'fourth', 'other'], 'third'])
  tab.value = 2
  expect(categoryId.value).toBe('other')
  chooseCategory(second)
  expect([tabs.value, categoryId.value]).toEqual([[], 'second'])
})
