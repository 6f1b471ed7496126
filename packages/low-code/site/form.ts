import type { CompAttr, EventBinding, FieldRule, PageAction, PageComponent } from '@/contracts/lowCode'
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

/** A button as the designer makes it for each step: one group of actions creates the record, the other changes it. */
export function stepButton(key: 'up-step' | 'down-step' | 'save') {
  const group = (type: 'update' | 'create'): PageAction => ({
    isFormBuildinCondition: true,
    formBuildinConditionType: type,
    conditionGroup: {
      operator: 'and',
      items: [{ items: [{ dataOperator: type === 'update' ? 'notNull' : 'isNull', leftField: [1, 'formId'] }] }],
    },
    actions: [
      {
        type: 'setData',
        subType: type === 'update' ? 'updateData' : 'createdData',
        isBuildinAction: true,
        buildinActionType: 'save',
        params: {},
        returnActions: {
          success: key === 'save' ? [{ type: 'setSystemAction', subType: 'closePage' }] : [],
          fail: [],
        },
      },
    ],
  })
  return {
    key,
    name: STEP_NAMES[key],
    type: 'info',
    authType: 5,
    eventBindingConfigList: [
      { eventType: 'click', eventName: '点击事件', actions: [group('update'), group('create')] },
    ],
  }
}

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
