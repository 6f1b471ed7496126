/*
 * Tests the buttons of a form without drawing it: the composable is mounted in an empty component,
 * with a plain object as the record, and its buttons are tapped through `handleClick`. The tests
 * check how far quick taps lead, and in which order a record goes back to the page that opened
 * this one.
 */
import { mount } from '@vue/test-utils'
import { expect, onTestFinished, test } from 'vitest'
import { reactive } from 'vue'
import type { useRecord } from '../../core/field/useRecord'
import { enterPage } from '../../core/openPages'
import { createPage, PAGE, type Opener } from '../../core/page'
import { container, stepButton } from '../../site/form'
import type { FormSettings } from './form.types'
import { useFormButtons } from './useFormButtons'

const nothing = () => undefined
/**
 * Nothing has changed in it, so a step is left without a save and no `store` is needed.
 */
const RECORD = {
  isChanged: () => false,
  isNew: () => false,
  entry: nothing,
  value: () => ({}),
  noteTap: nothing,
  undoTap: nothing,
  settle: nothing,
}
/**
 * The composable injects its page, so it has to run inside a setup. Mounting runs that at once,
 * which is why `buttons` is set when it is returned.
 */
function mountButtons(settings: FormSettings, record: object, opener?: Opener) {
  const form = container('form-component', 'form0001', [[]], settings)
  let buttons!: ReturnType<typeof useFormButtons>
  const setup = () => {
    buttons = useFormButtons(form, {
      record: record as unknown as ReturnType<typeof useRecord>,
      validate: () => Promise.resolve(true),
      before: [],
      after: [],
      onStep: nothing,
      whileStoring: async (store) => void (await store()),
      mayDrop: () => true,
    })
    return () => null
  }
  const page = createPage({ pageId: '1', opener })
  page.permissionsInfo = { all: [2] }
  onTestFinished(enterPage(page))
  mount({ setup }, { global: { provide: { [PAGE as symbol]: page } } })
  return buttons
}

test('two quick taps go one step on', async () => {
  const tabOptions = ['a', 'b', 'c'].map((key) => ({ key, functionList: [stepButton('down-step')] }))
  const buttons = mountButtons({ enableStepMode: true, tabOptions }, RECORD)
  // The button is looked up at each tap, so the second tap hits the one of step b, as a real
  // finger would.
  const tap = () => buttons.handleClick(buttons.functionList.value[0]!)
  void tap()
  await expect.poll(() => buttons.step.value?.key).toBe('b')
  await tap()
  expect(buttons.step.value?.key).toBe('b')
  // Submitting lasts at least half a second from the start of the first tap; only then does
  // another one count.
  await expect.poll(() => buttons.isSubmitting.value).toBe(false)
  await tap()
  expect(buttons.step.value?.key).toBe('c')
})

// A frontend record goes the same way in all three cases, as the form's own storing is off for it.
test.each([
  ['with a built-in step', true, stepButton('save')],
  ['without it', false, stepButton('save')],
  ['with nothing bound', false, { key: 'save' }],
])('the page that keeps the record has it before the form closes: %s', async (_, isBuildin, button) => {
  const told: string[] = []
  const buttons = mountButtons(
    { enableBuildinTableDataAction: isBuildin, functionList: [button] },
    { ...RECORD, isFrontend: true, setReturnData: () => told.push('kept') },
    { returned: () => told.push('returned'), close: () => told.push('closed') },
  )
  await buttons.handleClick(buttons.functionList.value[0]!)
  expect(told).toEqual(['kept', 'returned', 'closed'])
})

test('what a button sets goes back with the record', async () => {
  const value = reactive<Record<string, string>>({ name: 'a' })
  // `kept` is first {"name":"a"} and is written again, synchronously, when the action adds the
  // state. `returned` copies it at the moment of going back, so a late write would be missed.
  let [kept, returned] = ['', '']
  const sets = { type: 'none', isBuildinAction: true, buildinAction: () => ((value.state = 'sent'), { code: 0 }) }
  const buttons = mountButtons(
    { functionList: [{ key: 'save', eventBindingConfigList: [{ eventType: 'click', actions: [sets] }] }] },
    { ...RECORD, isFrontend: true, value: () => value, setReturnData: () => void (kept = JSON.stringify(value)) },
    { returned: () => void (returned = kept), close: nothing },
  )
  await buttons.handleClick(buttons.functionList.value[0]!)
  expect(returned).toBe('{"name":"a","state":"sent"}')
})
