/*
 * Mounts the field on a page of its own, swaps its options through the page's state, and reads
 * back both the choice and the value that the field's "change" action calculates from it.
 */
import { mount } from '@vue/test-utils'
import { expect, test } from 'vitest'
import type { PageAction } from '@/contracts/lowCode'
import { createPage, PAGE } from '../page'
import ChoiceField from './ChoiceField.vue'

test('a choice goes with its options, whoever has given them, and its "change" hears of it; what an old record holds stays as it opens', async () => {
  const page = createPage({ pageId: '1' })
  const optionsOf = (towns: string) => towns.split('').map((key) => ({ key }))
  const refrenceVars = [{ dataName: 'town', code: [2, 'town0001'] }]
  const zip: PageAction = {
    type: 'setCalculate',
    params: { target: [2, 'zip00001'], calculate: { calculateMode: 'front', formula: 'town + 1', refrenceVars } },
  }
  const compData = {
    compName: 'radio',
    compAttr: { uid: 'town0001', options: optionsOf('ab') },
    actionModel: { actionData: [{ eventType: 'change', actions: [zip] }] },
  }
  const open = () => mount(ChoiceField, { props: { compData }, global: { provide: { [PAGE as symbol]: page } } })
  // Waiting for a timer lets watchers and the actions they start settle before both values are
  // read.
  async function offer(towns: string) {
    page.dynamicCompAttr = { town0001: { options: optionsOf(towns) } }
    await new Promise((done) => setTimeout(done))
    return [page.saasData.town0001, page.saasData.zip00001]
  }
  page.saasData.town0001 = 'a'
  const field = open()
  // 'a' isn't among the new options, so the choice is emptied, and '' + 1 gives '1'.
  expect(await offer('b')).toEqual(['', '1'])
  await field.get('input').setValue(true)
  expect([await offer('bc'), await offer('')]).toEqual([
    ['b', 'b1'],
    ['', '1'],
  ])

  field.unmount()
  // The row opens afresh as a stored one, with nothing touched, so 'a' stays though only 'b' is
  // offered.
  Object.assign(page, { dynamicCompAttr: {}, isStoredRow: true, saasData: { town0001: 'a' } })
  page.touched.clear()
  open()
  expect((await offer('b'))[0]).toBe('a')
})
