/*
 * Tests three parts that work on plain values: finding and removing a question's medium, reading
 * and judging questions, and naming swipes. Judging runs the whole path, from a sent question
 * through `readItem` to `judge`, so sorting, right marks and letters are checked together.
 */
import { expect, test } from 'vitest'
import { deleteQueImg, setMediaData } from './media/questionMedia'
import { judge, readItem } from './practise/judge'
import { getDirection } from './swipe/touchDirection'

// The second row has unquoted attributes and an element with text inside: all of it goes, up to
// its closing tag. An image without a media id stays.
test.each([
  [
    '<p>听录音</p><img data-media-type="mp3" data-media-id="7" src="x.png">',
    { mediaId: '7', mediaType: 'mp3' },
    '<p>听录音</p>',
  ],
  [
    '<p>a</p><span data-media-id=8 data-media-type=mp4>video</span><p>b</p>',
    { mediaId: '8', mediaType: 'mp4' },
    '<p>a</p><p>b</p>',
  ],
  ['<p>plain <img src="a.png"></p>', { mediaId: '', mediaType: '' }, '<p>plain <img src="a.png"></p>'],
  [null, { mediaId: '', mediaType: '' }, ''],
])('the medium in %s', (html, medium, text) => {
  expect(setMediaData(html)).toEqual(medium)
  expect(deleteQueImg(html, medium.mediaId)).toBe(text)
})

// The last three rows lie on the diagonals, where the limits of `getDirection` decide: 45 degrees
// is right, 135 left, -45 up.
test.each([
  [9, 9, 'none'],
  [10, 0, 'right'],
  [0, -50, 'up'],
  [-50, 0, 'left'],
  [0, 50, 'down'],
  [20, 20, 'right'],
  [-20, 20, 'left'],
  [20, -20, 'up'],
])('a move by %i, %i is %s', (dx, dy, direction) => expect(getDirection(0, 0, dx, dy)).toBe(direction))

/**
 * Names come out of order so that letters prove the sorting: name 2 must become B although it is
 * sent last.
 */
const options = (right: number[]) =>
  [3, 1, 2].map((name) => ({ id: `o${name}`, name, value: `v${name}`, type: right.includes(name) ? '0' : '1' }))
// In the order row, "2|0|1|" reads as CAB, and the typed "c, a b" loses its comma and spaces
// before it is compared.
test.each<[string, number, object, string[], boolean, string]>([
  ['one choice', 1, options([2]), ['2'], true, 'B'],
  ['several, one left out', 2, options([1, 3]), ['1'], false, 'A C'],
  ['several', 10, options([1, 3]), ['3', '1'], true, 'A C'],
  ['a false statement', 3, [{ id: 'x', name: 1, value: '0' }], ['0'], true, 'mrl.105111'],
  [
    'a statement with both answers',
    3,
    [
      { id: 'x', name: 1, value: '1', isRight: 0 },
      { id: 'y', name: 2, value: '0', isRight: 1 },
    ],
    ['2'],
    true,
    'mrl.105111',
  ],
  ['an order', 8, [...options([]), { id: 'x', name: 4, value: '2|0|1|' }], ['c, a b'], true, 'CAB'],
])('%s is judged on the phone', (_, type, questionAttrs, chosen, isCorrect, right) => {
  expect(judge(readItem({ id: '1', type, content: '', questionAttrs: questionAttrs as never }), chosen)).toMatchObject({
    isCorrect,
    right,
  })
})

test('a practice says how its options follow each other; those of a question bank go by their names', () => {
  // Names 1, 2, 3 get the orders 2, 0, 1. Sorted by order that gives 2, 3, 1, and the order 0 must
  // count as a value, not as absent.
  const sent = [2, 0, 1].map((order, place) => ({ id: `o${place}`, name: place + 1, value: '', order }))
  const shown = (key: 'questionAttrCopys' | 'questionAttrCopies') =>
    readItem({ id: '1', type: 1, content: '', [key]: sent }).options.map(({ name }) => name)
  expect([shown('questionAttrCopys'), shown('questionAttrCopies')]).toEqual([
    ['2', '3', '1'],
    ['1', '2', '3'],
  ])
})
