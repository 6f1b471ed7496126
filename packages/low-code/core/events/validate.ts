import { nextTick } from 'vue'
import { toast } from '@/common/feedback/feedback'
import type { SaasValidator, ValidationResult } from '@/contracts/lowCode'
import { getI18nText } from '../texts'
import { allComponents, childrenOf } from '../components'
import type { EventRun } from './action.types'

/** They hold nothing that the member could put right. */
const UNTOUCHED = ['disabled', 'hide', 'showText']

/** Asks every field for its judgement, tells what a field can't show itself, and scrolls to the uppermost fault. */
export async function judge(validators: SaasValidator[], uids?: string[]): Promise<boolean> {
  const results = await Promise.all(validators.map(({ validator }) => validator(uids)))
  const faults = results.filter((result): result is ValidationResult => result?.success === false)
  if (!faults.length) return true
  const unseen = faults.find(({ type }) => type === 'modal')
  if (unseen) toast(getI18nText(unseen.messageI18n, unseen.message))
  const [first] = faults
    .filter(({ type }) => type !== 'told')
    .sort((one, other) => (one.top ?? Infinity) - (other.top ?? Infinity))
  const field = document.getElementById(first?.uid ?? '')
  // A closed tab around it opens.
  if (field && !field.offsetParent) field.dispatchEvent(new CustomEvent('reveal', { bubbles: true }))
  await nextTick()
  field?.scrollIntoView({ block: 'center', behavior: 'smooth' })
  return false
}

export async function validate(manager: EventRun, validComps?: string[]): Promise<boolean> {
  function isJudged({ uid }: SaasValidator): boolean {
    const component = manager.component(uid)
    if (UNTOUCHED.includes(component?.compAttr.operator ?? '')) return false
    // A form judges its fields itself.
    const inside = component ? allComponents(childrenOf(component)) : []
    return !validComps || [uid, ...inside.map(({ compAttr }) => compAttr.uid)].some((one) => validComps.includes(one))
  }
  const isValid = await judge(manager.page.saasDataValidators.filter(isJudged), validComps)
  if (!isValid) manager.callbacks.onValidateFail?.()
  return isValid
}
