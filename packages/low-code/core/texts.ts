import { t, te } from '@/common/i18n/i18n'
import type { CompAttr, I18nText } from '@/contracts/lowCode'
import { dateAsText, number2string, string2number } from './values/dates'
import { getValueByPath, KIND, stepInto, type ValueContext } from './values/paths'

/** The text in the member's language, else as its author wrote it, else the fallback. */
export function getI18nText(text: I18nText | null | undefined, fallback = ''): string {
  if (text?.i18nKey && te(text.i18nKey)) return t(text.i18nKey)
  return text?.zhCn || fallback
}

/** A setting such as "label" with its translations, which stand beside it as "labelI18n". */
export const getI18nAttr = (attr: CompAttr | Record<string, unknown>, name: string): string =>
  getI18nText(attr[`${name}I18n`] as I18nText, String(attr[name] ?? ''))

/** Translations write values as "{2,fld00001,name}", the last being the value's label. */
const PLACE = /\{([^{}]+)\}/g
/** Texts from the designer's editor hold them as buttons. */
const TAG = /<input[^>]*?\sdata-params="([^"]*)"[^>]*>/g

export const paramsToTags = (text: string): string =>
  text.replace(PLACE, (_, content: string) => {
    const [label, ...params] = content.split(',').reverse()
    return `<input class="ant-tag ant-tag-blue" type="button" value="${label}" data-params="${params.reverse().join(',')}">`
  })

export interface DynamicText extends Pick<
  ValueContext,
  'saasData' | 'VarMap' | 'systemList' | 'compConfigData' | 'timeForm'
> {
  text?: string | null
  extraData?: {
    partVariable?: unknown
    eventParams?: unknown
    interfaceResponse?: unknown
    /** Its translation takes the place of `text`. */
    i18n?: I18nText | null
  }
  /** Of a progress: its fractions read as percent. */
  isprogress?: boolean
}

const BINARY_REST = 1e10
/** 0.29 × 100 is 28.999999999999996. */
const asPercent = (value: unknown) => Math.round(Number(value || 0) * 100 * BINARY_REST) / BINARY_REST

/** A text with its values filled in. Plain text: whoever shows it as markup cleans it first. */
export function resolveDynamicText({ text, extraData = {}, isprogress, ...page }: DynamicText): string {
  const { partVariable, eventParams, interfaceResponse, i18n } = extraData
  const translated = i18n ? getI18nText(i18n) : ''
  const source = translated ? paramsToTags(translated) : String(text ?? '')
  if (!source.includes('<input')) return source
  const context = {
    ...page,
    partVariable,
    eventVariable: eventParams,
    resBody: interfaceResponse,
    currentCompUid: null,
  }
  return source
    .replace(TAG, (tag, params: string) => {
      const [kind, ...rest] = params.split(',')
      const path = [Number(kind), ...rest]
      if (path[0] === KIND.item && partVariable) return asText(stepInto(partVariable, rest[0] ?? '') || '')
      const value = getValueByPath(context, path)
      if (path[0] !== KIND.component) return asText(value)
      if (isprogress && tag.includes('进度条')) return asText(asPercent(value))
      // A date that was just picked is a number, a stored one a text.
      const form = page.timeForm?.(String(rest[rest.length - 1]))
      const time = form ? string2number(value) : NaN
      return asText(Number.isNaN(time) ? value : number2string(time, form))
    })
    .replace(/&amp;/g, '&')
}
function asText(given: unknown): string {
  const value = dateAsText(given)
  return value === null || value === undefined ? '' : typeof value === 'object' ? JSON.stringify(value) : String(value)
}
