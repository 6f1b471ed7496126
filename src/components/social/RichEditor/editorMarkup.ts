import type Quill from 'quill'
import { EMOJI_COUNT, liftEmoji } from '@/common/html/emoji'
import { markupRules, type MarkupRules } from '@/common/html/rules'
import { xssFilter } from '@/common/html/xssFilter'

/** An emoji code isn't markup that a parser understands: it becomes its picture before one reads the text. */
export const withEmoji = (html: string): string =>
  liftEmoji(html).replace(/\uE000(\d+)\uE001/g, (_, number: string) =>
    Number(number) >= 1 && Number(number) <= EMOJI_COUNT ? `<img unicode="emoji-${number}">` : `&amp;#xemoji${number};`,
  )

const { notes } = markupRules
/** Members' words, with what makes a bookmark, a place on a certificate or a medium of an exam one. */
const rules: MarkupRules = {
  ...notes,
  tags: [...notes.tags, 'label'],
  own: {
    ...notes.own,
    img: [...notes.attributes!, 'unicode', 'id', 'data-id', 'data-type', 'data-name'],
    label: ['class', 'style', 'data-code'],
  },
  classes: /^(ql-|icon-com|(editor|celt-pc|video-img)$)/,
}

/** Stored text as it may go into an editor. */
export const shownMarkup = (html?: string | null): string => xssFilter(withEmoji(html ?? ''), 'custom', rules)

const EMPTY = '<p><br></p>'
const LINES = 'p|h[1-6]|li|blockquote'
/** The engine writes each blank as one that holds its line together, and leaves empty lines without height. */
const loosen = (html: string): string =>
  html.replace(
    new RegExp(`(<(?:${LINES})(?: [^<>]*)?>)?((?:&nbsp;)+)`, 'g'),
    (_, line: string | undefined, blanks: string) => (line ? line + blanks : ` ${blanks.slice('&nbsp;'.length)}`),
  )

/** The text as it is stored: emoji as codes, nothing for an empty one. */
export function storedMarkup(quill: Quill, { isTight = false } = {}): string {
  const html = quill
    .getSemanticHTML()
    .replace(new RegExp(`(<(${LINES})(?: [^<>]*)?>)(?=</\\2>)`, 'g'), '$1<br>')
    .replace(/ style=""/g, '')
    .replace(/&amp;(#xemoji\d{1,4};)/g, '&$1')
  const shown = html.endsWith(EMPTY) ? html.slice(0, -EMPTY.length) : html
  return isTight ? shown : loosen(shown)
}
