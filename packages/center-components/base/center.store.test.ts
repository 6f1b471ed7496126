/*
 * Checks the store through its actions: lists kept per block, the reset of what is edited, and the
 * fallback for a missing query.
 */
import { expect, test } from 'vitest'
import { useEngineCenterStore } from './center.store'

test('each block has its own list, and a package without receivers keeps those that were chosen', () => {
  const store = useEngineCenterStore()
  store.SET_DIRECTOR_STUDYLIST({ newID: 'a', list: [1] })
  const before = store.studyList
  store.SET_DIRECTOR_STUDYLIST({ newID: 'b', list: [2] })
  expect(store.studyList).toEqual({ a: [1], b: [2] })
  // A new map object is what lets a watcher of the whole map notice the change.
  expect(store.studyList).not.toBe(before)

  store.SET_DIRECTOR_PUSHOBJECTS(['x'])
  store.SET_DIRECTOR_EDIT_ITEM({ pushDetail: { name: 'safety' } })
  // The edit named neither receivers nor audiences: pushObjects keeps its text, while
  // audienceItems becomes an empty JSON list.
  expect([store.pushObjects, store.audienceItems]).toEqual(['["x"]', '[]'])
  store.SET_DIRECTOR_CLEARR_EDIT_ITEM()
  expect([store.pushObjects, store.editItem]).toEqual(['', {}])
})

test('without a query the one of this launch counts', () => {
  const store = useEngineCenterStore()
  store.SET_PERSONNELDETAIL_QUERY()
  expect(store.personnelDetailQuery).toEqual({})
  sessionStorage.setItem('studyDetail', '{"id":"7"}')
  store.SET_PERSONNELDETAIL_QUERY()
  expect(store.personnelDetailQuery).toEqual({ id: '7' })
})
