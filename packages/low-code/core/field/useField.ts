import { computed, onScopeDispose, ref, watch, type ComputedRef, type Ref } from 'vue'
import { t } from '@/common/i18n/i18n'
import type { CompAttr, PageComponent, ValidationResult } from '@/contracts/lowCode'
import { checkShowRules } from '../conditions'
import { bindingsOf } from '../events/bindings'
import { useEvents } from '../events/useEvents'
import { editTypeOf, type EditType } from '../operators'
import { contextOf, usePage } from '../page'
import { useHolder, usePlace } from '../place'
import { getI18nAttr, getI18nText } from '../texts'
import { isMaskedValue } from '../values/display'
import { isEmptyValue } from '../values/paths'
import { fieldCodeOf } from './records'
import { brokenRule, isCustomRule, rulesOf } from './rules'
import { useChangeEvent } from './useChangeEvent'

interface FieldOptions<T> {
  /** What stands there until somebody enters something; without it the one of the settings. */
  defaultValue?: () => unknown
  /** Judges what the rules can't; gives the message of what is wrong. */
  check?: (value: T | undefined) => string | undefined
  isEmpty?: (value: unknown) => boolean
}

export interface Field<T = unknown> {
  /** The value that stands; `update` sets the next one. */
  showValue: ComputedRef<T | undefined>
  update: (value: unknown) => void
  editType: ComputedRef<EditType>
  label: ComputedRef<string>
  /** Shown in place of no value. */
  emptyText: ComputedRef<string>
  /** The same where something is to be chosen. */
  prompt: ComputedRef<string>
  /** "right": behind an icon; "bottom": in the line under the field. */
  help: ComputedRef<{ type: string; text: string }>
  isRequired: ComputedRef<boolean>
  rules: ComputedRef<ReturnType<typeof rulesOf>>
  /** The limit of a rule of that type. */
  limitOf: (type: string) => unknown
  /** What is wrong, for the row of the field; it goes with the next entry. */
  errorMessage: Ref<string>
  validator: () => ValidationResult
  /** Runs what the author has bound to an event of the field: "focus", "enter". */
  emitEventForPage: (eventType: string) => Promise<void>
}

/** The starting value that the settings name. */
export function defaultValueOf(compAttr: CompAttr): unknown {
  const { customDetail = {}, defaultValueSelectType } = compAttr
  if (isCustomRule(compAttr)) return getI18nText(customDetail.defaultValueI18n, '') || customDetail.defaultValue
  if (Number(defaultValueSelectType) === 1) return getI18nAttr(compAttr, 'defaultValueForCustom')
  if (Number(defaultValueSelectType) !== 2) return undefined
  const key = compAttr.defaultValueForFieldI18n
  return getI18nText(typeof key === 'string' ? { i18nKey: key } : key, compAttr.defaultValueForField)
}

/** The designer writes this into every field whose author has left the text out. */
const NOTHING = '暂无内容'

/** Older pages hold the help as a record, newer ones in two settings. */
function helpOf(attr: CompAttr): { type: string; text: string } {
  const { type = attr.helpLayout ?? 'bottom', text } = attr.help ?? {}
  return { type, text: typeof text === 'object' ? getI18nText(text) : text || getI18nAttr(attr, 'helpText') }
}

/** At each change: nothing is left to send, and coming back it would send an old value. */
export const sendsItself = ({ actionModel }: PageComponent) =>
  bindingsOf(actionModel).some(
    (binding) => binding.eventType === 'change' && /"reqMethod":"(?!get")/i.test(JSON.stringify(binding)),
  )

/**
 * What all fields have in common: where the value stands, rules, judgement, events.
 * The value belongs to whatever holds it: the page, a form, a step or an item.
 */
export function useField<T = unknown>(
  props: { compData: PageComponent },
  { defaultValue, check, isEmpty = isEmptyValue }: FieldOptions<T> = {},
): Field<T> {
  const page = usePage()
  const place = usePlace()
  const holder = useHolder()
  const { trigFunc } = useEvents()
  const attr = computed(() => props.compData.compAttr)
  const { uid } = props.compData.compAttr

  const startValue = () => (defaultValue ?? (() => defaultValueOf(attr.value)))()
  const editType = computed(() => editTypeOf(attr.value, place))
  // Whoever reads the page's values or saves the record finds it there, also if nobody touches the field. Mere texts of the
  // page follow the member's language instead.
  const isStored = editType.value !== 'showText' || Boolean(fieldCodeOf(props.compData))
  if (!place.isCardList && isStored && holder.read(uid) === undefined) {
    const value = startValue()
    if (!isEmptyValue(value)) holder.write(uid, value)
  }

  const showValue = computed(() => {
    const value = holder.read(uid)
    return (value === undefined ? startValue() : value) as T | undefined
  })
  const isRequired = computed(() => {
    if (place.isCardList) return false
    // Places say it beside their own settings.
    const isOwn = isCustomRule(attr.value) && props.compData.compName !== 'position-selector'
    const { required, conditions } = isOwn ? attr.value.customDetail : attr.value
    if (Number(required) === 1 || required === true) return true
    const isByRules = Number(required) === 2 || (required === undefined && isOwn)
    if (!isByRules || !(conditions?.items ?? conditions)?.length) return false
    const rules = Array.isArray(conditions) ? { items: conditions } : conditions
    return checkShowRules({ ...contextOf(page, { partVariable: place.partVariable }), rules })
  })
  const rules = computed(() => rulesOf(attr.value, isRequired.value))
  const errorMessage = ref('')
  /** Its value has come about here, not with a record. */
  let isWorkedOut = false

  function validator(): ValidationResult {
    const value = showValue.value
    const isOpen = editType.value === 'edit'
    // What stands in another step, or has come into a closed field with its record, is nothing that the member could put right.
    const isJudged = isOpen || (editType.value === 'disabled' && isWorkedOut && !isEmpty(value))
    const isLeft = place.isCurrentStep === false || !isJudged
    if (isLeft || isMaskedValue(value, attr.value.fieldDetail)) return { success: true, uid }
    const broken = brokenRule(rules.value, value, isEmpty(value))
    const message = broken?.message ?? (isOpen ? check?.(value) : undefined) ?? ''
    errorMessage.value = message
    const element = document.getElementById(uid)
    const { x, y, top, left } = element?.getClientRects()[0] ?? {}
    const type = !element || element.offsetParent || top !== undefined ? 'default' : 'modal'
    return { success: !message, message, messageI18n: broken?.messageI18n, uid, x, y, top, left, type }
  }
  if (!place.isCardList) {
    holder.addValidator?.({ uid, validator })
    onScopeDispose(() => holder.removeValidator?.({ validator }))
  }

  watch(showValue, () => {
    errorMessage.value = ''
    isWorkedOut = !page.isFilling
  })
  // What the records of a list hold isn't sent by opening it.
  const isNoNews = () => sendsItself(props.compData) && Boolean(holder.isLeftAlone?.(uid))
  useChangeEvent(props.compData, () => showValue.value, isEmpty, isNoNews)

  return {
    showValue,
    update(value) {
      page.touched.add(uid)
      holder.write(uid, value)
      if (!sendsItself(props.compData)) holder.filled?.(uid)
    },
    editType,
    label: computed(() => (attr.value.showLabel === false ? '' : getI18nAttr(attr.value, 'label'))),
    emptyText: computed(() => getI18nAttr(attr.value, 'placeholderText') || t('mrl.105149')),
    prompt: computed(() => {
      const own = getI18nAttr(attr.value, 'placeholderText')
      return own && own !== NOTHING ? own : t('mrl.103902')
    }),
    help: computed(() => helpOf(attr.value)),
    isRequired,
    rules,
    limitOf: (type) => rules.value.find((rule) => rule.type === type)?.value,
    errorMessage,
    validator,
    emitEventForPage: (eventType) => trigFunc(eventType, props.compData.actionModel),
  }
}
