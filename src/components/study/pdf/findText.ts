/*
 * Searches each page by joining its pieces into one string without spaces, in lower case, and then
 * mapping every hit back to the piece where it starts. Pages are read one after another, so hits
 * keep the order of the pages and, within a page, of its text pieces. The box comes from the
 * piece's position and size, on the assumption that its letters are equally wide.
 */
import type { PDFPageProxy } from 'pdfjs-dist'

/** A place where the text stands: page from 1, and the box in percent of the page. */
export interface Found {
  page: number
  style: { left: string; top: string; width: string; height: string }
}

interface Piece {
  str: string
  transform: number[]
  width: number
  height: number
}
const plain = (text: string) => text.replace(/\s+/g, '').toLowerCase()
const percent = (part: number, whole: number) => `${((100 * part) / whole).toFixed(2)}%`

/** Documents cut their text where they like, even within words: spaces and pieces don't count. */
async function findOn(page: PDFPageProxy, wanted: string): Promise<Found[]> {
  const { items } = await page.getTextContent()
  // Blank pieces go first, so that no length below is 0 and used as a divisor.
  const pieces = (items as Partial<Piece>[]).filter((item): item is Piece => Boolean(item.str?.trim()))
  const texts = pieces.map(({ str }) => plain(str))
  const all = texts.join('')
  const view = page.getViewport({ scale: 1 })
  const found: Found[] = []
  // Goes on behind the last hit, so hits don't overlap: "aa" is found once in "aaa". An empty
  // `wanted` would never advance; `findText` returns before that.
  for (let at = all.indexOf(wanted); at >= 0; at = all.indexOf(wanted, at + wanted.length)) {
    let start = 0
    // Adds up lengths until a piece ends behind `at`; `start` is then the end of piece `n`, not
    // its beginning.
    const n = texts.findIndex((text) => (start += text.length) > at)
    const {
      transform: [, , , , x = 0, y = 0],
      width,
      height,
    } = pieces[n]!
    const length = texts[n]!.length
    const from = at - (start - length)
    // A hit that runs into the next piece is boxed only up to the end of its first one: 3 letters
    // wanted from place 1 of 2 give a share of 1/2.
    const share = Math.min(wanted.length, length - from) / length
    const [left, bottom, right, top] = view.convertToViewportRectangle([
      x + (width * from) / length,
      y,
      x + width * (from / length + share),
      y + height,
    ]) as [number, number, number, number]
    found.push({
      page: page.pageNumber,
      style: {
        left: percent(Math.min(left, right), view.width),
        top: percent(Math.min(top, bottom), view.height),
        width: percent(Math.abs(right - left), view.width),
        height: percent(Math.abs(top - bottom), view.height),
      },
    })
  }
  return found
}

/** All places, in the order of the document. */
export async function findText(pages: readonly PDFPageProxy[], text: string): Promise<Found[]> {
  const wanted = plain(text)
  if (!wanted) return []
  const found: Found[] = []
  for (const page of pages) found.push(...(await findOn(page, wanted)))
  return found
}
