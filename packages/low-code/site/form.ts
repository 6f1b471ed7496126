import type { CompAttr, EventBinding, FieldRule, PageComponent } from '@/contracts/lowCode'
import { createBuildinConditions, type StepKey } from '../parts/form-component/design/buildinConditions'
import { field } from './build'

/* Short forms for what the designer writes into forms. */

interface Bound {
  dataType?: string
  attrVals?: object
  required?: boolean
  rules?: FieldRule[]
  events?: EventBinding[]
  attr?: Partial<CompAttr>
}
/** A field of a form that follows the field of a data object. */
export const bound = (
  compName: string,
  uid: string,
  code: string,
  label: string,
  { dataType = 'SHORT_TEXT', attrVals = {}, required, rules = [], events, attr }: Bound = {},
): PageComponent => ({
  ...field(compName, uid, label, {
    ruleType: 'fieldDetail',
    customDetail: undefined,
    fieldDetail: { code, dataType, attrVals },
    required: Number(Boolean(required)),
    rules,
    ...attr,
  }),
  ...(events && { actionModel: { actionData: events } }),
})

const STEP_NAMES: Record<string, string> = {
  'up-step': '上一步 | Back',
  'down-step': '下一步 | Next',
  save: '提交 | Submit',
}

/** A button as the designer makes it for each step. */
export const stepButton = (key: StepKey) => ({
  key,
  name: STEP_NAMES[key],
  type: 'info',
  authType: 5,
  eventBindingConfigList: [
    {
      eventType: 'click',
      eventName: '点击事件',
      actions: createBuildinConditions({ type: key, formIdInfo: { id: 'formId' } }),
    },
  ],
})

export const container = (
  compName: string,
  uid: string,
  childList: PageComponent[][],
  attr: object = {},
): PageComponent => ({
  compName,
  type: 'layout',
  compAttr: { uid, operator: 'show', typeVal: '1', childList, ...attr },
})

export const inTab = (tabKey: string, part: PageComponent): PageComponent => ({
  ...part,
  compAttr: { ...part.compAttr, tabKey },
})

export const FORM = 'form0001'
/** Where a field of that form keeps its value. */
export const inForm = (uid: string, ...keys: string[]) => [2, FORM, 'formChildComponent', uid, ...keys]

/** Where the page of a sub-form's row shows a field of it. */
export const inRow = (code: string, uid: string, ...keys: string[]) => ({
  code,
  from: inForm(uid, ...keys),
  rightValue: [2],
})

/** First and last day count. */
export const countDays: EventBinding = {
  eventType: 'change',
  actions: [
    {
      type: 'setCalculate',
      params: {
        target: inForm('days0001'),
        calculate: {
          calculateMode: 'front',
          formula: 'IsEmpty(from) || IsEmpty(to) ? "" : TimeToCompare(to, from) + 1',
          refrenceVars: [
            { dataName: 'from', dataType: 'DATE', code: inForm('from0001') },
            { dataName: 'to', dataType: 'DATE', code: inForm('till0001') },
          ],
        },
      },
    },
  ],
}
