import { promiseTimeout } from '@vueuse/core'
import { computed, ref, watch, type Ref } from 'vue'
import { confirmBox, toast } from '@/common/feedback/feedback'
import { t } from '@/common/i18n/i18n'
import { useSubmit } from '@/components/frame/Popup/useSubmit'
import type { CompAttr, PageComponent } from '@/contracts/lowCode'
import { closePage } from '../../core/events/closePage'
import { useEvents } from '../../core/events/useEvents'
import type { SaveResult, useRecord } from '../../core/field/useRecord'
import { workedOut } from '../../core/field/workedOut'
import { tellStored, whenLeft } from '../../core/openPages'
import { contextOf, usePage } from '../../core/page'
import { usePlace } from '../../core/place'
import { resolveDynamicText } from '../../core/texts'
import {
  BACK,
  doesItself,
  hasBuildinAction,
  shownButtons,
  withBuildinAction,
  withoutBuildinGroups,
  withReturn,
} from './buttons'
import type { FormSettings, FunctionButton } from './form.types'

/** The second of two quick taps isn't meant for the button that stands there next. */
const ONE_TAP = 500

interface Form {
  record: ReturnType<typeof useRecord>
  validate: () => Promise<boolean>
  /** What fields do around a save. */
  before: (() => unknown)[]
  after: ((isHalf: boolean) => unknown)[]
  /** A step is left. `isHalf`: without a later one the record isn't whole. */
  onStep: (isHalf: boolean) => void
  whileStoring: (store: () => unknown) => Promise<void>
  mayDrop: () => Promise<boolean> | boolean
}

/** The steps of a form, and what its buttons do. */
export function useFormButtons(
  compData: PageComponent<FormSettings>,
  { record, validate, before, after, onStep, whileStoring, mayDrop }: Form,
) {
  const page = usePage()
  const place = usePlace()
  const { trigFunc } = useEvents()
  const attr = compData.compAttr as CompAttr & FormSettings
  const steps = computed(() => (attr.enableStepMode ? (attr.tabOptions ?? []) : []))
  const currentTabKey: Ref<string | undefined> = ref(attr.currentTabKey)
  // Actions of the page may name another step.
  watch(
    () => attr.currentTabKey,
    (key) => (currentTabKey.value = key),
  )
  const step = computed(() => steps.value.find(({ key }) => key === currentTabKey.value) ?? steps.value[0])
  const isLast = () => step.value === steps.value[steps.value.length - 1]
  /** A new record that begins with a later step takes what stands in all of them. */
  const codes = () => (record.isNew() && step.value !== steps.value[0] ? undefined : step.value?.fieldCodes)
  const functionList = computed(() => shownButtons(attr, step.value, page, place.partVariable))

  const isBuildin = () => Boolean(attr.enableBuildinTableDataAction) && !record.isFrontend
  /** Without the form's own step in its list the button stores nothing but what its actions send. */
  const storesRecord = (button: FunctionButton) => !isBuildin() || hasBuildinAction(button)

  let tapped: FunctionButton | undefined
  /** It should have stored the record, and hasn't. */
  let isUnstored = false
  /** It has set the state by which it stands there: without it nobody could try again. */
  function undoTap(): void {
    if (isUnstored && !functionList.value.includes(tapped!)) record.undoTap()
    isUnstored = false
  }
  async function saveSaasData(
    showSuccessMessage: boolean,
    /** Of the step that is left. A save takes all that stands in the form: it closes the page. */
    fieldCodes?: string[],
    isHalf = false,
  ): Promise<SaveResult> {
    isUnstored = true
    for (const work of before) if ((await work()) === false) return { success: false }
    const result = record.isFrontend ? { success: true } : await record.store(fieldCodes, !isLast())
    if (!result.success) return result
    isUnstored = false
    tellStored(page)
    for (const work of after) await work(isHalf)
    if (showSuccessMessage) toast(t('mrl.105104'))
    return result
  }
  const isTold = (button: FunctionButton) => (step.value ?? button).enableBuildinSaveMessage !== false

  function move(by: number): void {
    const next = steps.value[steps.value.indexOf(step.value!) + by]
    if (next) currentTabKey.value = next.key
  }

  /** The form's own part in the actions of a save or step button; its answer chooses what they do next. */
  const buildinAction = (button: FunctionButton) => async () => {
    if (button.key === 'up-step') return { code: 0 }
    if (!(await validate())) return false
    if (button.key !== 'save') return { code: 0 }
    const { success, res } = await saveSaasData(isTold(button))
    return success ? (res ?? { code: 0 }) : { ...res, code: Number(res?.code) || 1 }
  }

  /** `afterwards` runs once the button's own actions have ended, unless one has stopped them. */
  const run = (button: FunctionButton, afterwards?: () => unknown) =>
    trigFunc(
      'click',
      { actionData: withBuildinAction(button, buildinAction(button)) },
      { partVariable: record.entry() },
      { executeActionsFinished: afterwards, onValidateFail: () => (isUnstored = true) },
    )

  const goOn = async () => {
    if (isLast()) return
    const [next, ...others] = steps.value.slice(steps.value.indexOf(step.value!) + 1)
    // A last step that can't save only tells that all is done.
    const isHalf = others.length > 0 || Boolean(next?.functionList?.some(({ key }) => key === 'save'))
    // A record that is only read may take no change, not even an empty one.
    if (record.isChanged(codes()) && !(await saveSaasData(false, codes(), isHalf)).success) return
    onStep(isHalf)
    move(1)
  }
  async function save(button: FunctionButton): Promise<void> {
    if (isBuildin()) return run(button)
    if (!(await validate())) return
    // What the button's own actions set goes back with the record.
    const stop = watch(record.value, record.setReturnData, { deep: true, flush: 'sync', immediate: true })
    await run(record.isFrontend && !doesItself(button, 'setReturn') ? withReturn(button) : button, async () => {
      const { success } = await saveSaasData(isTold(button))
      if (success && !doesItself(button, 'closePage')) await closePage(page)
    })
    stop()
  }
  const clicks: Record<string, ((button: FunctionButton) => unknown) | undefined> = {
    save: (button) => (storesRecord(button) ? whileStoring(() => save(button)) : save(button)),
    'up-step': (button) => run(button, () => move(-1)),
    'down-step': async (button) => (await validate()) && whileStoring(() => run(button, goOn)),
    close: async (button) =>
      (button.needEnsure || (await mayDrop())) && run(button, () => doesItself(button, 'closePage') || closePage(page)),
  }

  const { isSubmitting, submit: handleClick } = useSubmit(async (button: FunctionButton) => {
    const started = Date.now()
    if (!BACK.includes(button.key ?? '') && !(await workedOut(page))) return
    const question = {
      ...contextOf(page),
      text: button.ensureText,
      extraData: { i18n: button.ensureTextI18n, partVariable: record.entry() },
    }
    if (button.needEnsure && !(await confirmBox({ message: resolveDynamicText(question), until: whenLeft(page) })))
      return
    tapped = button
    isUnstored = button.key === 'save' && storesRecord(button)
    record.noteTap()
    await (clicks[button.key ?? ''] ?? run)(attr.enableBuildinTableDataAction ? button : withoutBuildinGroups(button))
    undoTap()
    record.settle()
    await promiseTimeout(started + ONE_TAP - Date.now())
  })

  /** The sign-in may end with the save itself. */
  function leave() {
    undoTap()
    return record.leave()
  }
  return { steps, step, functionList, isSubmitting, handleClick, leave }
}
