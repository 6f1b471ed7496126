/* Weighs some 10 kB compressed: import it in the page or part that shows markup, never in what the entry holds. */
import createPurifier from 'dompurify'
import { decodeMarkup } from './decode'
import { liftEmoji, putEmoji } from './emoji'
import { plainStyle, settleLoads } from './loads'
import { markupRules, type MarkupRules } from './rules'

/**
 * content: rich text by the company's own editors, with emoji pictures.
 * members: rich text that any member can write, with emoji pictures.
 * content-decode, members-decode: the same, stored with its markup written as entities.
 * msg: short messages.
 * custom: the caller's own rules.
 */
export type MarkupMode = 'content' | 'content-decode' | 'members' | 'members-decode' | 'msg' | 'custom'

const purifier = createPurifier(window)
let rules: MarkupRules = markupRules.plain

purifier.addHook('uponSanitizeAttribute', (element, attribute) => {
  const { attrName: name, attrValue: value } = attribute
  const kept = rules.own?.[element.nodeName.toLowerCase()] ?? rules.attributes
  if (kept && !kept.includes(name)) attribute.keepAttr = false
  if (name === 'style') {
    if (rules.styles) attribute.attrValue = keepStyles(value, rules.styles)
    // On a narrow phone a picture of that height alone would lose its shape.
    if (element.nodeName === 'IMG' && !/width/i.test(value))
      attribute.attrValue = attribute.attrValue.replace(/(^|[;\s])height(?=\s*:\s*\d{3})/i, '$1max-height')
    if (!attribute.attrValue || runsScript(value)) attribute.keepAttr = false
  }
  if (name === 'class' && rules.classes) {
    attribute.attrValue = value
      .split(/\s+/)
      .filter((word) => rules.classes!.test(word))
      .join(' ')
    if (!attribute.attrValue) attribute.keepAttr = false
  }
})

/** Old web views ran script out of style sheets; nobody else writes such values. */
const runsScript = (style: string): boolean =>
  /(?:java|vb|live)script:|expression\(|-moz-binding|(?:^|;)behaviou?r:|data:text\/html|@import/i.test(
    plainStyle(style),
  )

/** What loads something, hides its words, moves to the left or up, or fills the screen. */
const REACHING = /[\\(]|(^|[\s,])-[.\d]|\d{3}[.\d]*[a-z]|\dv[hwmib]/i
const keepStyles = (style: string, properties: readonly string[]): string =>
  style
    .split(';')
    .filter((line) => {
      const [name = '', value = ''] = line.split(/:(.*)/s)
      return (
        properties.includes(name.trim().toLowerCase()) &&
        !REACHING.test(value.replace(/\b(rgb|hsl)a?\(|#[\da-f]+/gi, ''))
      )
    })
    .join(';')
    .trim()

/** Server markup that may be shown as such. Tags outside the rules show as the text they are. */
export function xssFilter(markup: string | null | undefined, mode?: MarkupMode, options?: MarkupRules): string {
  if (!markup) return ''
  const [kind, isStoredAsEntities] = (mode ?? '').split('-')
  rules =
    kind === 'custom'
      ? (options ?? markupRules.plain)
      : (markupRules[kind as 'content' | 'members' | 'msg'] ?? markupRules.plain)
  const hasEmoji = kind === 'content' || kind === 'members'
  const source = isStoredAsEntities ? decodeMarkup(String(markup)) : String(markup)
  const body = purifier.sanitize(escapeOthers(hasEmoji ? liftEmoji(source) : source), {
    // Whether a frame may stay depends on what it shows.
    ALLOWED_TAGS: [...rules.tags, 'iframe'],
    ...(rules.attributes && { ALLOWED_ATTR: [...rules.attributes, ...Object.values(rules.own ?? {}).flat()] }),
    RETURN_DOM: true,
  })
  if (!body) return ''
  // On the elements: whoever changes the finished text can open a way that the sanitiser had closed.
  settleLoads(body, rules)
  if (hasEmoji) putEmoji(body)
  return body.innerHTML
}

const escapeOthers = (markup: string): string =>
  markup.replace(/<(?=\/?([a-z][^\s/>]*))/gi, (sign, tag: string) =>
    rules.tags.includes(tag.toLowerCase()) || rules.dropped?.includes(tag.toLowerCase()) ? sign : '&lt;',
  )
