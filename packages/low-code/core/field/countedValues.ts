import type { PageComponent } from '@/contracts/lowCode'
import { inHiddenTabs, isHiddenByOperator } from '../operators'
import type { LowCodePage } from '../page'
import { fieldCodeOf, fieldsIn, type FormValue } from './records'

/** Of several fields for one code, each in its own case, the one counts that the member sees: the others hold nothing. */
export function countedValues(form: PageComponent, page: LowCodePage, values: FormValue): FormValue {
  const all = fieldsIn(form)
  const hidden = all
    .flatMap((part) => (isHiddenByOperator(part, page, { partVariable: values }) ? [part] : inHiddenTabs(part, page)))
    .flatMap((part) => [part, ...fieldsIn(part)])
  const seen = all.filter((part) => !hidden.includes(part)).map(fieldCodeOf)
  const unseen = hidden.filter((part) => seen.includes(fieldCodeOf(part)))
  return { ...values, ...Object.fromEntries(unseen.map(({ compAttr }) => [compAttr.uid, undefined])) }
}
