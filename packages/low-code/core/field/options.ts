import type { CompAttr, FieldRule, I18nText } from '@/contracts/lowCode'
import type { LowCodePage } from '../page'
import { getI18nText } from '../texts'
import { settingsOf } from '../values/display'
import { listOf } from '../values/storedList'
import { isCustomRule } from './rules'

type Key = string | number
interface StoredOption {
  key?: Key
  code?: Key
  value?: string
  label?: string
  labelI18n?: I18nText
  i18nConfig?: I18nText
  i18nTrueConfig?: I18nText
  i18nFalseConfig?: I18nText
}
/** One entry of a choice. */
export interface ChoiceOption {
  key: Key
  /** As its author wrote it: records may hold it in place of the key. */
  label: string
  /** In the member's language. */
  text: string
}

function optionOf({ key, code, value, label = value, ...texts }: StoredOption): ChoiceOption {
  const own = texts.i18nConfig ?? texts.labelI18n ?? texts.i18nTrueConfig ?? texts.i18nFalseConfig
  const name = String(label ?? key ?? code ?? '')
  return { key: key ?? code ?? name, label: name, text: getI18nText(own, name) }
}

/** What a choice offers: actions of the page may have put something else there. */
export function optionsOf(compAttr: CompAttr, { dynamicCompAttr }: Pick<LowCodePage, 'dynamicCompAttr'>) {
  const isCustom = isCustomRule(compAttr)
  const given = dynamicCompAttr[compAttr.uid]?.options
  const own = isCustom ? compAttr.customDetail.options : compAttr.options
  const options = (given ?? own ?? settingsOf(compAttr.fieldDetail ?? {}).options) as
    | StoredOption[]
    | string
    | undefined
  return listOf(options).map(optionOf)
}

/** Reads a stored choice: keys, or labels in their place, joined by ","; what is neither is dropped. */
export const chosenOptions = (value: unknown, options: ChoiceOption[]): ChoiceOption[] =>
  (Array.isArray(value) ? (value as unknown[]) : String(value ?? '').split(','))
    .map((part) => {
      const name = String(part)
      return options.find(({ key }) => String(key) === name) ?? options.find(({ label }) => label === name)
    })
    .filter((option): option is ChoiceOption => Boolean(option))

/** How many may be chosen; 0 is no limit. */
export function maxChosen(compAttr: CompAttr): number {
  if (isCustomRule(compAttr)) return Number(compAttr.customDetail.max) || 0
  const rule = listOf<FieldRule>(compAttr.rules).find(({ type }) => type === 'MAX_CHOOSE')
  return Number(rule?.value) || Number(settingsOf(compAttr.fieldDetail ?? {}).max) || 0
}
