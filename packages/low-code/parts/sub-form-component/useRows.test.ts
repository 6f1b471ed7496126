/*
 * Checks when an empty required cell counts against a sub-form, by mounting a bare component
 * around `useRows` and asking its validator before and after the row is marked as judged.
 */
import { mount } from '@vue/test-utils'
import { expect, test } from 'vitest'
import type { PageComponent } from '@/contracts/lowCode'
import type { SubFormSettings } from '../../core/subForm/subForm.types'
import { createPage, PAGE } from '../../core/page'
import { useRows } from './useRows'

test('a row that an action has brought is judged until the member has saved it on its own page', () => {
  const page = createPage({ pageId: '1' })
  const showFields = ['point', 'result'].map((code) => ({ code, dataType: 'SHORT_TEXT', required: 1 }))
  const subPageConfig = { targetPage: { id: '2' }, fields: showFields.map(({ code }) => ({ code, from: [2, code] })) }
  const compAttr = { uid: 'points', renderMode: 'table', editType: 'edit', showFields, subPageConfig }
  let own!: ReturnType<typeof useRows>
  const setup = () => ((own = useRows({ compName: '', compAttr } as PageComponent<SubFormSettings>)), () => null)
  // Each mount calls `useRows` afresh but is given the same page, so only what the page keeps can
  // outlive the first table.
  const open = () => mount({ setup }, { global: { provide: { [PAGE as symbol]: page } } })
  const table = open()
  page.updateSaasData({ uid: 'points', data: { subForm: [{ point: 'oil', result: '' }] } })
  expect(own.field.validator().success).toBe(false)
  own.judged.add(own.rows.value[0]!.customId)
  // Also after a step back and forth.
  table.unmount()
  open()
  // Passes only if the row has the same `customId` after the second mount, since `judged` is asked
  // by that id.
  expect(own.field.validator().success).toBe(true)
})
