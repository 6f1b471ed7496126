/*
 * Checks both directions between the form and the service: putEdited fills an empty form, draftOf
 * builds what is sent from it, and the results are compared. isEntered is tried on forms that
 * differ from the empty one in a single respect.
 */
import { expect, test } from 'vitest'
import { emptyArticle } from '../shared/knowledgeOperation.store'
import { draftOf, isEntered, putEdited } from './articleWords'

const column = { id: '8', title: 'x' }
// Only an unpaid article inside a column goes out as free 1; without a column the flag stays 0
// whatever isPaid says.
test.each([
  [{ columnsItem: {}, isPaid: false }, 0],
  [{ columnsItem: {}, isPaid: true }, 0],
  [{ columnsItem: column, isPaid: false }, 1],
  [{ columnsItem: column, isPaid: true }, 0],
])('%o goes out as free %i', (form, free) => {
  expect(draftOf({ ...emptyArticle(), ...form }).free).toBe(free)
})

test('what the service gives back goes out again as it came', () => {
  const form = emptyArticle()
  putEdited(form, {
    id: '5',
    type: 0,
    title: 'a',
    introduction: 'b',
    content: '<p>c &amp; d</p>',
    topics: [{ topicId: '1', topicName: 'x' }],
    knowledgeCircleVOS: [
      { id: '11', name: 'x' },
      { id: '12', name: 'y' },
    ],
    columnId: '8',
    columnTitle: 'x',
    isFree: 1,
    shareId: '3',
  })
  // contentText is derived from the content with its entity decoded, and topics go out with their
  // ids alone, without names.
  expect(draftOf(form)).toEqual({
    title: 'a',
    type: 0,
    introduction: 'b',
    content: '<p>c &amp; d</p>',
    contentText: 'c & d',
    topics: '[{"topicId":"1"}]',
    knowledgeIds: '11,12',
    columnId: '8',
    free: 1,
    shareId: '3',
  })
})

test('an introduction with markup is edited in plain words, and keeps the markup unless they change', () => {
  const form = emptyArticle()
  // This test's sanitiser, unlike a browser's, takes the first element away.
  const introduction = '<i></i>a <b>b</b>'
  putEdited(form, { id: '5', type: 0, title: 'a', shareId: '3', introduction })
  expect(form.description).toBe('a b')
  // The description still equals the plain words of the stored introduction, so draftOf sends the
  // stored markup.
  expect(draftOf(form).introduction).toBe(introduction)
  // Changed words count as plain text, so a typed < must be escaped before it goes out as markup.
  expect(draftOf({ ...form, description: 'a<b c' }).introduction).toBe('a&lt;b c')
})

test('an article counts as entered once anything would be lost', () => {
  const entered = (change: object) => isEntered({ ...emptyArticle(), sharer: { id: '3' }, ...change })
  // The sharer is set in each case and doesn't count as entered; neither do an empty paragraph and
  // a title of spaces.
  expect(entered({ content: '<p><br></p>', title: ' ' })).toBe(false)
  for (const change of [
    { content: '<p><img src="a"></p>' },
    { tags: [{ id: '1', name: 'x' }] },
    { uploadVideo: { id: '1' } },
  ])
    expect(entered(change)).toBe(true)
})
