import type { PageComponent } from '@/contracts/lowCode'
import { inHiddenTabs, isHiddenByOperator } from '../operators'
import type { LowCodePage } from '../page'
import { isRecord } from '../values/paths'
import { fieldCodeOf, fieldsIn, type FormValue } from './records'

/**
 * Of several fields for one code, each in its own case, the one counts that the member sees; where nobody sees any, the one
 * that is stored. The others hold nothing.
 */
export function countedValues(
  form: PageComponent,
  page: LowCodePage,
  values: FormValue,
  isStored: (uid: string) => boolean,
): FormValue {
  const all = fieldsIn(form)
  const hidden = all
    .flatMap((part) => (isHiddenByOperator(part, page, { partVariable: values }) ? [part] : inHiddenTabs(part, page)))
    .flatMap((part) => [part, ...fieldsIn(part)])
  const rank = (part: PageComponent) => (hidden.includes(part) ? Number(isStored(part.compAttr.uid)) : 2)
  const counted = { ...values }
  for (const part of all) {
    const { uid } = part.compAttr
    const value = values[uid]
    if (all.some((other) => fieldCodeOf(other) === fieldCodeOf(part) && rank(other) > rank(part)))
      counted[uid] = undefined
    // A single sub-record has fields of its own.
    else if (isRecord(value)) counted[uid] = countedValues(part, page, value, isStored)
  }
  return counted
}
