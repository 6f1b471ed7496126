import { liftEmoji } from '@/common/html/emoji'
import type { MarkupRules } from '@/common/html/rules'
import { setFullImgUrl } from '@/common/html/setFullImgUrl'
import { xssFilter } from '@/common/html/xssFilter'

/** Any member writes comments: with styles, classes or frames one could cover the page with a false sign-in. */
const rules: MarkupRules = {
  tags: [
    'p',
    'div',
    'br',
    'span',
    'strong',
    'b',
    'i',
    'em',
    'u',
    'font',
    'sup',
    'sub',
    'ol',
    'ul',
    'li',
    'blockquote',
    'pre',
    'a',
    'img',
    'h1',
    'h2',
    'h3',
    'h4',
  ],
  attributes: ['href', 'src', 'alt', 'width', 'height'],
}
/** Gone before the rules, which show unknown tags as text. */
const REACHING_OUT = /<\/?(?:iframe|input|label|video|svg|table|tbody|thead|tr|td)\b[^>]*>/gi

/** A comment or reply as it may be shown: text, lines, pictures and emoji. */
export const commentMarkup = (content: string): string =>
  setFullImgUrl(xssFilter(xssFilter(liftEmoji(content).replace(REACHING_OUT, ''), 'custom', rules), 'content'))
