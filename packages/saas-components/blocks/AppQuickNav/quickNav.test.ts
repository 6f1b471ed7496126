/*
 * Checks the helpers of the quick navigation on plain entries, without mounting the widget.
 */
import { expect, test } from 'vitest'
import { entriesOf, showImg } from './quickNav'

const entries = [{ code: 'ask' }, { code: 'course', img: 'own.png' }, { code: 'todo-tasks' }]

test('a list and its JSON text show the same entries, without those that have pages of their own', () => {
  const shown = entriesOf(entries, { 'todo-tasks': 3 })
  // The course entry is dropped although it has a picture, and ask has no count, so its msgCount
  // stays undefined.
  expect(shown.map(({ code, msgCount }) => [code, msgCount])).toEqual([
    ['ask', undefined],
    ['todo-tasks', 3],
  ])
  expect(entriesOf(JSON.stringify(entries), { 'todo-tasks': 3 })).toEqual(shown)
})

// The default picture leads to the grid icon even for ask, which has an icon of its own.
test.each([
  [{ code: 'ask' }, { icon: 'icon-com-question' }],
  [{ code: 'unknown' }, { icon: 'icon-com-grid' }],
  [{ code: 'ask', img: 'images/quick-nav/quick-default.png' }, { icon: 'icon-com-grid' }],
  [{ code: 'ask', img: 'own.png' }, { picture: 'own.png' }],
])('%o', (entry, image) => expect(showImg(entry)).toEqual(image))
