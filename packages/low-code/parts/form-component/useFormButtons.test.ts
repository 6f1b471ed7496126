import { mount } from '@vue/test-utils'
import { expect, test } from 'vitest'
import type { useRecord } from '../../core/field/useRecord'
import { createPage, PAGE } from '../../core/page'
import { container, stepButton } from '../../site/form'
import type { FormSettings } from './form.types'
import { useFormButtons } from './useFormButtons'

test('two quick taps go one step on', async () => {
  const tabOptions = ['a', 'b', 'c'].map((key) => ({ key, functionList: [stepButton('down-step')] }))
  const form = container('form-component', 'form0001', [[]], { enableStepMode: true, tabOptions } as FormSettings)
  const nothing = () => undefined
  const record = { isChanged: () => false, isNew: () => false, entry: nothing, noteTap: nothing, settle: nothing }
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
  const page = createPage({ pageId: '1' })
  page.permissionsInfo = { all: [2] }
  mount({ setup }, { global: { provide: { [PAGE as symbol]: page } } })
  const tap = () => buttons.handleClick(buttons.functionList.value[0]!)
  void tap()
  await expect.poll(() => buttons.step.value?.key).toBe('b')
  await tap()
  expect(buttons.step.value?.key).toBe('b')
  await expect.poll(() => buttons.isSubmitting.value).toBe(false)
  await tap()
  expect(buttons.step.value?.key).toBe('c')
})
