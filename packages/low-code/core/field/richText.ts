import { t } from '@/common/i18n/i18n'
import type { CompAttr, FieldRule, I18nText } from '@/contracts/lowCode'
import { getI18nAttr, getI18nText } from '../texts'
import { isEmptyValue, isRecord } from '../values/paths'
import { isCustomRule } from './rules'

/** Formatted text and what is counted of it. */
export interface RichTextValue {
  detail?: { html?: string; text?: string }
}
export const richDetail = (value: unknown): { html: string; text: string } => {
  const { html = '', text = '' } = (isRecord(value) && isRecord(value.detail) ? value.detail : {}) as {
    html?: string
    text?: string
  }
  return { html: html ?? '', text: text ?? '' }
}

/** Empty paragraphs are nothing; a picture alone is something. */
export function isBlankText(value: unknown): boolean {
  const { html, text } = richDetail(value)
  return !text.trim() && !/<(img|video|audio)\b/i.test(html)
}

const isLimit = (limit: unknown) => !isEmptyValue(limit) && Number(limit) >= 0
const messageOf = ({ messageI18n, message }: FieldRule = { type: '' }) =>
  getI18nText(typeof messageI18n === 'string' ? { i18nKey: messageI18n } : messageI18n, message)

/** What is wrong with the length of the plain text. */
export function lengthFault(value: unknown, attr: CompAttr): string | undefined {
  const { length } = richDetail(value).text.replace(/\n$/, '')
  const isCustom = isCustomRule(attr)
  // By position: required, too long, too short.
  const [, long, short] = (isCustom ? (attr.customDetail.rules ?? []) : []) as FieldRule[]
  const most: unknown = isCustom ? attr.customDetail.maxLength : attr.textCount
  const least: unknown = isCustom ? attr.customDetail.minLength : attr.textCountMin
  const own = (name: string) => getI18nText(attr[`${name}I18n`] as I18nText, attr[name] as string)
  if (isLimit(most) && length > Number(most))
    return (
      (isCustom ? messageOf(long) : own('MAX_ERROR')) || t('mrl.lowCode.tooLong', { label: getI18nAttr(attr, 'label') })
    )
  if (length && isLimit(least) && length < Number(least))
    return (isCustom ? messageOf(short) : own('MIN_ERROR')) || t('mrl.lowCode.tooShort', { limit: Number(least) })
  return undefined
}

// No page needs this yet.

/** A text in which some editor has underlined by style: here an underline is an element of its own. */
export function withUnderlines(html = ''): string {
  if (html.includes('<u>') || !/text-decoration(-line)?: underline/.test(html)) return html
  const { body } = new DOMParser().parseFromString(html, 'text/html')
  for (const span of body.querySelectorAll('span')) {
    if (!/text-decoration[^;]*underline/.test(span.getAttribute('style') ?? '')) continue
    const underlined = body.ownerDocument.createElement('u')
    for (const { name, value } of span.attributes) underlined.setAttribute(name, value)
    underlined.append(...span.childNodes)
    span.replaceWith(underlined)
  }
  return body.innerHTML
}
