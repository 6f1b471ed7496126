import { dropEmoji } from './emoji'

const ESCAPED: Record<string, string> = { '&': '&amp;', '<': '&lt;', '>': '&gt;', '"': '&quot;', "'": '&#39;' }

/** Plain text in the form in which it may stand between markup. */
export const tagToEscape = (text: string): string => text.replace(/[&<>"']/g, (sign) => ESCAPED[sign] ?? sign)

/** Lines that were typed in a plain field, for places that show markup. */
export const linesToMarkup = (text: string): string => tagToEscape(text).replace(/\n/g, '<br>')

const read = (html: string) => new DOMParser().parseFromString(html, 'text/html')

const BLOCKS = 'p, div, h1, h2, h3, h4, h5, h6, ul, ol, li, table, tbody, tr, td, th, blockquote, pre, br'
/** The text that a reader of the markup sees, paragraphs and cells apart; nothing of it is loaded or run. */
export function plainText(html: string): string {
  const { body } = read(dropEmoji(html))
  for (const block of body.querySelectorAll(BLOCKS)) {
    block.before(' ')
    block.after(' ')
  }
  return (body.textContent ?? '').replace(/ +/g, ' ').trim()
}

// No page needs these yet.

export const filterImgInfo = (html: string): { imgNum: number } => ({ imgNum: read(html).images.length })
