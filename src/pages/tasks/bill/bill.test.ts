/*
 * Checks the plain functions behind the study bill without drawing a page. `readBill` gets bills
 * of several styles and sets of slides, and `framesFor` gets moves between pages.
 */
import { expect, test } from 'vitest'
import { framesFor, readBill } from './billStyle'

const custom = { globalStyle: 3, globalTheme: 0, globalHomebg: 'a.png' }
// After the title and the bill come skin, colour index, first picture, layer value and classes.
// Theme 0 of the custom style gives index 1, as the default colours stand before its own; an
// opacity of 30 gives (100 - 30) / 100 = 0.7.
test.each([
  [
    'the custom style',
    { ...custom, isLayer: 1, layerOpacity: 30 },
    '1',
    '1',
    'a.png',
    '0.7',
    ['bill-freshness', 'bill-customization', 'custom-styles-layer'],
  ],
  [
    'without a layer',
    { ...custom, isLayer: 0, layerOpacity: 30 },
    '1',
    '1',
    'a.png',
    undefined,
    ['bill-freshness', 'bill-customization', 'custom-styles-no-layer'],
  ],
  [
    'a picture behind the last page alone',
    { globalStyle: 3, globalLstbg: 'z.png', isLayer: 0 },
    '1',
    '1',
    undefined,
    undefined,
    ['bill-freshness', 'bill-customization', 'custom-styles-no-layer'],
  ],
  [
    'the starry sky',
    { globalStyle: '4', globalHomebg: 'a.png' },
    '1',
    '0',
    '',
    undefined,
    ['bill-freshness', 'boll-starry-sky'],
  ],
  ['no style', { globalStyle: null }, '0', '0', '', undefined, ['bill-technology']],
])('%s', (_, billInfo, skinNum, colorIndex, picture, opacity, classes) => {
  const bill = readBill({ billInfo })
  expect([bill.skinNum, bill.colorIndex, bill.billInfo.globalHomebg, bill.variables['--bill-picture']]).toEqual([
    skinNum,
    colorIndex,
    picture,
    opacity,
  ])
  // Compared in the order in which `readBill` lists the classes.
  expect(Object.keys(bill.classes).filter((name) => bill.classes[name])).toEqual(classes)
})

test('slides keep their order; those with nothing to show are left out', () => {
  const containers = JSON.stringify([
    { code: 'exam' },
    { code: 'class' },
    { code: 'custom', extraParam: { title: 'a' } },
    { code: 'custom' },
    { code: 'unknown' },
    { code: 'task' },
  ])
  // The class slide falls away because its total is 0 and its name empty; one figure of 2 is
  // enough to keep the exam.
  const { comList } = readBill({
    billInfo: { containers },
    personInfo: { passexamcnt: 2, graduatetotal: 0, firstclassname: '', taskname: 'b' },
  })
  expect(comList.map(({ code }) => code)).toEqual(['exam', 'custom', 'task'])
  expect(readBill({ billInfo: {} }).comList).toEqual([])
})

test('the book opens, turns a page, turns it back and closes', () => {
  // Closing from page 3 runs the same frames as from page 1.
  expect(
    [
      [0, 1],
      [1, 2],
      [2, 1],
      [1, 0],
      [3, 0],
    ].map(([from, to]) => framesFor(from!, to!)),
  ).toEqual([
    [0, 13],
    [14, 38],
    [38, 14],
    [13, 0],
    [13, 0],
  ])
})
