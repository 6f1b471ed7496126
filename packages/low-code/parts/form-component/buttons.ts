import { checkShowRules } from '../../core/conditions'
import { checkAuthType } from '../../core/operators'
import { contextOf, type LowCodePage } from '../../core/page'
import type { FormAction, FormSettings, FormStep, FunctionButton } from './form.types'

const ONLY_TO_EDIT = ['save', 'close']
/** Buttons that lead back. */
export const BACK = ['up-step', 'close']

/** The buttons that a form shows now: those of its step, that the member may use and whose rules hold. */
export function shownButtons(
  { functionList = [], enableStepMode, tabOptions = [], useScene }: FormSettings,
  step: FormStep | undefined,
  page: LowCodePage,
  partVariable?: unknown,
): FunctionButton[] {
  const isEdge = ({ key }: FunctionButton) =>
    (key === 'up-step' && step === tabOptions[0]) || (key === 'down-step' && step === tabOptions[tabOptions.length - 1])
  const own = enableStepMode ? (step?.functionList ?? []).filter((button) => !isEdge(button)) : functionList
  return own.filter(
    (button) =>
      Boolean(button) &&
      !button.isShowInSubMenu &&
      !(useScene === 'view' && ONLY_TO_EDIT.includes(button.key ?? '')) &&
      checkAuthType(button.authType, page.permissionsInfo) &&
      (!button.isShowByRule || checkShowRules({ ...contextOf(page, { partVariable }), rules: button.rules })),
  )
}

/** A button's bindings with the form's own step in place; what is stored stays as it is. */
export const withBuildinAction = (
  { eventBindingConfigList = [] }: FunctionButton,
  buildinAction: () => unknown,
): NonNullable<FunctionButton['eventBindingConfigList']> =>
  eventBindingConfigList.map((binding) => ({
    ...binding,
    actions: (binding.actions as FormAction[] | undefined)?.map((group) =>
      group.isFormBuildinCondition
        ? {
            ...group,
            actions: (group.actions as FormAction[]).map((action) =>
              action.isBuildinAction && action.buildinActionType === 'save' ? { ...action, buildinAction } : action,
            ),
          }
        : group,
    ),
  }))

/** Without the built-in save the form stores its record once the button's list has ended: its own groups there do nothing. */
export const withoutBuildinGroups = (button: FunctionButton): FunctionButton => ({
  ...button,
  eventBindingConfigList: button.eventBindingConfigList?.map((binding) => ({
    ...binding,
    actions: (binding.actions as FormAction[] | undefined)?.filter((group) => !group.isFormBuildinCondition),
  })),
})

/** The page that keeps the record has it before this one closes: what follows there reads it. */
export function withReturn(button: FunctionButton): FunctionButton {
  const click = button.eventBindingConfigList?.find(({ eventType }) => eventType === 'click')
  const actions = [...(click?.actions ?? []), { type: 'setSystemAction', subType: 'setReturn' }]
  return { ...button, eventBindingConfigList: [{ ...click, eventType: 'click', actions }] }
}

export const hasBuildinAction = ({ eventBindingConfigList }: FunctionButton): boolean =>
  JSON.stringify(eventBindingConfigList ?? []).includes('"isFormBuildinCondition":true')

/** Whether the button's own actions do that to the page already. */
export const doesItself = ({ eventBindingConfigList }: FunctionButton, subType: string): boolean =>
  JSON.stringify(eventBindingConfigList ?? []).includes(`"subType":"${subType}"`)
