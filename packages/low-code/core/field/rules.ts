import type { CompAttr, FieldRule, I18nText, PageComponent } from '@/contracts/lowCode'
import { getI18nText } from '../texts'
import { settingsOf } from '../values/display'
import { isEmptyValue } from '../values/paths'
import { listOf } from '../values/storedList'

const ORDER = ['REQUIRED', 'MAX_LENGTH', 'MIN_LENGTH', 'REGEXP', 'MAX_VALUE', 'MIN_VALUE', 'MAX_CHOOSE', 'MIN_CHOOSE']
const rank = ({ type }: FieldRule) => (ORDER.indexOf(type) + ORDER.length + 1) % (ORDER.length + 1)
const NOTHING_TYPED: I18nText = { zhCn: '必填数据未填写', i18nKey: 'mrl.lowCode.required' }

export const isCustomRule = ({ ruleType, customDetail }: CompAttr): boolean =>
  ruleType === 'customDetail' && Boolean(customDetail)

/** What a field says of its value: its own settings, or those of the field of a data object that it follows. */
export const ownSettings = (attr: CompAttr): Record<string, unknown> =>
  isCustomRule(attr) ? { ...attr.customDetail, ...settingsOf(attr.customDetail) } : settingsOf(attr.fieldDetail ?? {})

/** How exact a field takes its date or time; undefined for all other fields. */
export function timeFormOf({ compName, compAttr }: PageComponent): string | undefined {
  const otherwise = { datetime: 'YEAR_MONTH_DAY', timeselect: 'HOUR_MINUTE' }[compName]
  return otherwise && String(ownSettings(compAttr).format ?? compAttr.format ?? otherwise)
}

const textOf = ({ messageI18n, message }: FieldRule): I18nText =>
  typeof messageI18n === 'string' ? { i18nKey: messageI18n, zhCn: message } : { zhCn: message, ...messageI18n }

/** A field's rules in the order in which they are judged, each with its message; the stored ones stay as they are. */
export function rulesOf(compAttr: CompAttr, isRequired: boolean): (FieldRule & { messageI18n: I18nText })[] {
  const isCustom = isCustomRule(compAttr)
  const stored = listOf<FieldRule>(isCustom ? compAttr.customDetail.rules : compAttr.rules)
  // Some fields with rules of their own keep the message for nothing typed beside these.
  const { REQUIRED: message, REQUIREDI18n: messageI18n } = isCustom ? compAttr.customDetail : {}
  const own = message ? { type: 'REQUIRED', message, messageI18n } : stored.find(({ type }) => type === 'REQUIRED')
  // Fields that were made from a data object's keep the message under the other name.
  const {
    REQUIRED_ERROR,
    REQUIRED_ERRORI18n,
    requiredMessage = REQUIRED_ERROR,
    requiredMessageI18n = REQUIRED_ERRORI18n,
  } = compAttr
  const ownText = own && textOf(own)
  const required: I18nText =
    isCustom && ownText?.zhCn
      ? ownText
      : requiredMessage
        ? { zhCn: requiredMessage, ...requiredMessageI18n }
        : ownText?.zhCn
          ? ownText
          : NOTHING_TYPED
  return [
    { type: 'REQUIRED', value: isRequired, messageI18n: required, message: getI18nText(required) },
    ...stored
      .filter(({ type }) => type !== 'REQUIRED')
      .map((rule) => ({ ...rule, messageI18n: textOf(rule), message: getI18nText(textOf(rule)) })),
  ].sort((one, other) => rank(one) - rank(other))
}

const countOf = (value: unknown) =>
  Array.isArray(value)
    ? value.length
    : String(value ?? '')
        .split(',')
        .filter(Boolean).length

function pattern(value: unknown): RegExp | undefined {
  const [, source = String(value), flags = ''] = /^\/(.*)\/([a-z]*)$/s.exec(String(value)) ?? []
  try {
    return new RegExp(source, flags)
  } catch (error) {
    console.warn('rule of a field', error)
    return undefined
  }
}

/** True where the value breaks the rule. Files are judged by the fields that take them. */
const BREAKS: Record<string, (value: unknown, limit: unknown) => boolean> = {
  MAX_LENGTH: (value, limit) => [...String(value)].length > Number(limit),
  MIN_LENGTH: (value, limit) => [...String(value)].length < Number(limit),
  REGEXP: (value, limit) => pattern(limit)?.test(String(value)) === false,
  MAX_VALUE: (value, limit) => Number(value) > Number(limit),
  MIN_VALUE: (value, limit) => Number(value) < Number(limit),
  MAX_CHOOSE: (value, limit) => countOf(value) > Number(limit),
  MIN_CHOOSE: (value, limit) => countOf(value) < Number(limit),
}
const isLimit = (limit: unknown) => !isEmptyValue(limit) && limit !== 'undefined'

/** The first rule that the value breaks. What is empty breaks only REQUIRED; 0 is a value, and so is a switch that stands off. */
export function brokenRule<Rule extends FieldRule>(
  rules: Rule[],
  value: unknown,
  isEmpty = isEmptyValue(value),
): Rule | undefined {
  if (isEmpty) return rules.find(({ type, value: isRequired }) => type === 'REQUIRED' && isRequired)
  if (isEmptyValue(value)) return undefined
  return rules.find(({ type, value: limit }) => isLimit(limit) && BREAKS[type]?.(value, limit))
}
