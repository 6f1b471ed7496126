/*
 * Builds the buttons that move a form between its steps and the guarded groups by which a click on
 * one of them stores the record. A new step gets its buttons with both groups already inside;
 * attaching later adds groups only where none stand, and writes the data object's id into the
 * built-in actions. The groups start without knowledge of an interface: `contentConfig` is empty
 * and `interfaceInfo` is null until the interfaces are filled in. The finders at the end hand out
 * the stored objects themselves, so what a caller changes there changes the button.
 */
import { randomId } from '@/common/randomId'
import type { EventBinding, PageAction, PageVariable } from '@/contracts/lowCode'
import type { FormStep, FunctionButton } from '../form.types'

/* What the designer puts into the buttons of a form that saves by itself. */

export type StepKey = 'up-step' | 'down-step' | 'save'
/**
 * Typed as unknown so that `includes` accepts whatever key a button has, a missing one too.
 */
const STEP_KEYS: readonly unknown[] = ['up-step', 'down-step', 'save']
/** The page's parameter that names the record. */
type FormIdInfo = Pick<PageVariable, 'id'>

/**
 * The literal `true` marks a group as the form's own: attaching looks for it before adding groups,
 * and the helpers for a form's buttons pick out or drop groups by it.
 */
interface BuildinGroup extends PageAction {
  isFormBuildinCondition: true
  formBuildinConditionType: 'update' | 'create'
  actions: PageAction[]
}

/** Two guarded groups, of which one runs: with a record it is changed, without one it is created. */
export function createBuildinConditions({
  type,
  formIdInfo,
}: {
  type: StepKey
  formIdInfo: FormIdInfo
}): BuildinGroup[] {
  // Builds fresh objects on each call, so an id or a parameter written into one group later does
  // not show up in the other. For a parameter with the id "p1" the guard compares `leftField` [1,
  // "p1"] with null. Only the save button closes the page on success; the step buttons leave that
  // list empty.
  const group = (kind: 'update' | 'create', index: number, label: string, dataOperator: string): BuildinGroup => ({
    index,
    label,
    isFormBuildinCondition: true,
    formBuildinConditionType: kind,
    conditionGroup: {
      operator: 'and',
      items: [
        {
          id: randomId(),
          operator: 'and',
          items: [
            {
              id: randomId(),
              dataOperator,
              leftField: [1, formIdInfo.id],
              leftFieldAttr: { ...formIdInfo },
              rightValue: null,
            },
          ],
        },
      ],
    },
    actions: [
      {
        type: 'setData',
        subType: kind === 'update' ? 'updateData' : 'createdData',
        disabledDataTableOperators: true,
        isBuildinAction: true,
        buildinActionType: 'save',
        params: {
          contentConfig: [],
          dataObjectConfig: null,
          id: '',
          interfaceInfo: null,
          returnActions: {
            fail: [],
            success: type === 'save' ? [{ type: 'setSystemAction', subType: 'closePage' }] : [],
          },
        },
      },
    ],
  })
  // Both guards test the same parameter with opposite operators, so they cannot hold together. The
  // update group stands first in the list although its `index` is the higher one.
  return [group('update', 2, '更新数据', 'notNull'), group('create', 1, '创建数据', 'isNull')]
}

const NAMES: Record<StepKey, { zhCn: string; i18nKey: string }> = {
  'up-step': { zhCn: '上一步', i18nKey: 'mrl.lowCode.upStep' },
  'down-step': { zhCn: '下一步', i18nKey: 'mrl.lowCode.downStep' },
  save: { zhCn: '保存', i18nKey: '' },
}
/**
 * The names are copied into each button, so an edit to one button cannot reach the shared table.
 */
const stepButton = (key: StepKey, formIdInfo: FormIdInfo): FunctionButton => ({
  key,
  name: NAMES[key].zhCn,
  nameI18n: { ...NAMES[key] },
  ...(key === 'save' ? { id: 'save', code: 'save' } : { unfold: false }),
  eventBindingConfigList: [
    { eventName: '点击事件', eventType: 'click', actions: createBuildinConditions({ type: key, formIdInfo }) },
  ],
  needEnsure: false,
  ensureText: '',
  ensureTextI18n: { zhCn: '', i18nKey: '' },
  authType: 5,
  isShowByRule: false,
  size: 'normal',
  type: 'info',
  rules: null,
})

/** A new step of a form, with its buttons and without fields. */
export const makeFormStep = ({ label, formIdInfo }: { label: string; formIdInfo: FormIdInfo }): Required<FormStep> => ({
  key: randomId(),
  label,
  labelI18n: { i18nKey: '', isI18n: false, zhCn: label },
  fieldCodes: [],
  functionList: (['up-step', 'down-step', 'save'] as const).map((key) => stepButton(key, formIdInfo)),
  enableBuildinSaveMessage: true,
})

export const clickOf = ({ eventBindingConfigList }: FunctionButton): EventBinding | undefined =>
  eventBindingConfigList?.find(({ eventType }) => eventType === 'click')
export const isStepButton = ({ key }: FunctionButton): boolean => STEP_KEYS.includes(key)
/**
 * The search stops at a built-in action and does not look at what is nested in it. Two groups with
 * one save each give two actions, in the order of the groups.
 */
export const buildinActionsIn = (actions: PageAction[] = []): PageAction[] =>
  actions.flatMap((action) => (action.isBuildinAction ? [action] : buildinActionsIn(action.actions)))

/** Gives the buttons their groups, once, and names the data object in them. */
export function attachBuildinConditions(
  functionList: FunctionButton[],
  dataObject: { id?: string } | null | undefined,
  formIdInfo: FormIdInfo,
): void {
  for (const button of functionList.filter(isStepButton)) {
    const click = clickOf(button)
    // No click binding is made up for a button that lacks one; it stays as it is.
    if (!click) continue
    click.actions ??= []
    // One marked group is enough to count as attached, so a second call leaves two groups, not
    // four.
    if (!click.actions.some(({ isFormBuildinCondition }) => isFormBuildinCondition))
      click.actions.push(...createBuildinConditions({ type: button.key as StepKey, formIdInfo }))
    // This runs on every call, for groups that stood there before too, so binding to another data
    // object replaces the id. Each built-in action must already have `params`, as those made above
    // do.
    for (const { params } of buildinActionsIn(click.actions)) (params as { id?: string }).id = dataObject?.id ?? ''
  }
}
