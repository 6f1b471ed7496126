/* Weighs some 10 kB compressed: import it in the page or part that shows markup, never in what the entry holds. */
import createPurifier from 'dompurify'
import { decodeMarkup } from './decode'
import { liftEmoji, putEmoji } from './emoji'
import { markupRules, type MarkupRules } from './rules'

/**
 * content: rich text, with emoji pictures.
 * content-decode: the same, stored with its markup written as entities.
 * msg: short messages.
 * custom: the caller's own rules.
 */
export type MarkupMode = 'content' | 'content-decode' | 'msg' | 'custom'

const purifier = createPurifier(window)
let rules: MarkupRules = markupRules.plain

purifier.addHook('uponSanitizeAttribute', (element, attribute) => {
  const kept = rules.own?.[element.nodeName.toLowerCase()] ?? rules.attributes
  if (kept && !kept.includes(attribute.attrName)) attribute.keepAttr = false
  if (attribute.attrName === 'style' && runsScript(attribute.attrValue)) attribute.keepAttr = false
})

/** Old web views ran script out of style sheets; nobody else writes such values. */
function runsScript(style: string): boolean {
  const plain = style
    .replace(/\/\*.*?\*\//gs, '')
    .replace(/\\([0-9a-f]{1,6})\s?/gi, (_, code: string) =>
      String.fromCodePoint(Math.min(parseInt(code, 16), 0x10ffff)),
    )
    .replace(/[\\\s\0-\x1f]/g, '')
  return /(?:java|vb|live)script:|expression\(|-moz-binding|(?:^|;)behaviou?r:|data:text\/html|@import/i.test(plain)
}

/** Server markup that may be shown as such. Tags outside the rules show as the text they are. */
export function xssFilter(markup: string | null | undefined, mode?: MarkupMode, options?: MarkupRules): string {
  if (!markup) return ''
  const isContent = mode === 'content' || mode === 'content-decode'
  rules = isContent
    ? markupRules.content
    : mode === 'msg'
      ? markupRules.msg
      : (mode === 'custom' && options) || markupRules.plain
  const source = mode === 'content-decode' ? decodeMarkup(String(markup)) : String(markup)
  const body = purifier.sanitize(escapeOthers(isContent ? liftEmoji(source) : source), {
    ALLOWED_TAGS: [...rules.tags],
    ...(rules.attributes && { ALLOWED_ATTR: [...rules.attributes, ...Object.values(rules.own ?? {}).flat()] }),
    RETURN_DOM: true,
  })
  if (!body) return ''
  if (isContent) putEmoji(body)
  return body.innerHTML
}

const escapeOthers = (markup: string): string =>
  markup.replace(/<(?=\/?([a-z][^\s/>]*))/gi, (sign, tag: string) =>
    rules.tags.includes(tag.toLowerCase()) ? sign : '&lt;',
  )
