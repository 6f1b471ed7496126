/*
 * Runs the search over hand-made pages and checks which page and which box in percent come back.
 * Case and white space must not matter, and a search for a blank alone finds nothing.
 */
import type { PDFPageProxy } from 'pdfjs-dist'
import { expect, test } from 'vitest'
import { findText } from './findText'

/** A page of 100 by 200 whose pieces lie one under the other, 50 wide. */
const page = (pageNumber: number, ...texts: string[]) =>
  ({
    pageNumber,
    getTextContent: async () => ({
      items: texts.map((str, n) => ({ str, transform: [1, 0, 0, 1, 10, 180 - n * 20], width: 50, height: 10 })),
    }),
    getViewport: () => ({
      width: 100,
      height: 200,
      // PDF heights count from the bottom, the viewport's from the top. The first piece reaches up
      // to 190, so its top is 200 - 190 = 10, which is 5% of 200.
      convertToViewportRectangle: ([x, y, right, top]: number[]) => [x, 200 - y!, right, 200 - top!],
    }),
  }) as unknown as PDFPageProxy

test('finds text over the pieces and spaces that a document is cut into, and where it stands', async () => {
  const pages = [page(1, '装配', '作业 指导'), page(2, 'Torque Wrench', 'wrench')]
  // The hit starts at the second of two letters: 10 + 50 * 1 / 2 = 35.
  expect((await findText(pages, '配作业')).map(({ page: at, style }) => [at, style.left, style.top])).toEqual([
    [1, '35.00%', '5.00%'],
  ])
  expect((await findText(pages, 'WRENCH')).map(({ page: at, style }) => [at, style.top])).toEqual([
    [2, '5.00%'],
    [2, '15.00%'],
  ])
  expect(await findText(pages, ' ')).toEqual([])
})
