/*
 * Checks that the save actions of a form end up with the right data object, interfaces and
 * parameters. The first test builds a step and fills it from replies written by hand; the second
 * runs the whole binding against a fake transport. Both tell the interfaces apart by id alone, and
 * rely on the update group standing before the create group.
 */
import { expect, test } from 'vitest'
import { setTransport } from '@/common/request/http'
import type { PageAction, PageComponent } from '@/contracts/lowCode'
import { createPage } from '../../../core/page'
import type { FormSettings } from '../form.types'
import { bindForm } from './bindForm'
import { attachBuildinConditions, buildinActionsIn, clickOf, makeFormStep } from './buildinConditions'
import { fillBuildinInterfaces } from './buildinInterfaces'

const formIdInfo = { id: 'p1' }

test('the buttons of a new step create a record or change it, get their groups once and learn the interfaces', () => {
  const { functionList } = makeFormStep({ label: '第一步', formIdInfo })
  // The step lists its buttons as back, forward, save, hence index 2.
  const save = functionList[2]!
  // The new step already has its groups, so this call may only write the id; the two kinds
  // expected below would be four if it added more.
  attachBuildinConditions(functionList, { id: '7' }, formIdInfo)
  const groups = clickOf(save)!.actions!
  expect(groups.map(({ formBuildinConditionType }) => formBuildinConditionType as string)).toEqual(['update', 'create'])
  expect(buildinActionsIn(groups).map(({ params }) => (params as { id: string }).id)).toEqual(['7', '7'])

  // The settings stand once more, as text, inside themselves with another format. The inner ones
  // are spread last, so "YYYY-MM" must win over "YYYY".
  const attrVals = '{"format":"YYYY","attrVals":"{\\"format\\":\\"YYYY-MM\\"}"}'
  // The id is written as a bare number beyond 2^53, where ordinary JSON parsing would round it; it
  // must come out as text with all its digits.
  const reqBody = `[{"code":"name","id":1900000000000000001,"attrVals":${JSON.stringify(attrVals)}}]`
  const detail = (id: number) => ({ code: 0, data: { id, reqBody, apiService: { version: 'v1' } } })
  fillBuildinInterfaces(functionList, {
    createApiDetailRes: detail(1),
    updateApiDetailRes: detail(2),
    clientTypes: 1,
    objectId: '7',
  })
  const idsOf = (actions: PageAction[]) =>
    buildinActionsIn(actions).map(({ params }) => (params as { interfaceInfo: { id: string } }).interfaceInfo.id)
  // Update comes first and takes interface 2, create follows with 1.
  expect(idsOf(groups)).toEqual(['2', '1'])
  expect(buildinActionsIn(groups)[0]!.params).toMatchObject({
    objectId: '7',
    contentConfig: [{ code: 'name', id: '1900000000000000001', attrVals: { format: 'YYYY-MM' } }],
  })
})

test('a form that is bound to a data object gets its fields, says what it holds, and stores by the object’s interfaces', async () => {
  // The list request carries `invokerTypes`, and the fake returns that very number as the record's
  // id. The detail request then repeats it, so the id stored in an action shows which kind was
  // looked up.
  setTransport(({ url }) => {
    const { pathname, searchParams } = new URL(url, location.href)
    const id = searchParams.get('id') ?? searchParams.get('invokerTypes')
    const data = pathname.endsWith('/page') ? { records: [{ id }] } : { id, reqBody: [{ code: 'name' }] }
    return Promise.resolve({ status: 200, body: JSON.stringify({ code: 0, data }) })
  })
  const page = createPage({ pageId: '1' })
  Object.assign(page, { appCode: 'demo' })
  // The binding takes this parameter for granted, so it must be on the page beforehand.
  page.varMap.paramList.push({ id: 'p1', name: 'formId' })
  const form: PageComponent<FormSettings> = { compName: 'form-component', compAttr: { uid: 'f' } }
  // The second field leaves no entry in what the form holds: exactly one child is expected below.
  const fields = [
    { code: 'name', label: '名称', dataType: 'SHORT_TEXT' },
    { code: 'sum', dataType: 'STATISTICS' },
  ]
  await bindForm(form, { id: '7', code: 'device', fields }, page, [{ compName: 'input', type: 'form', compAttr: '{}' }])
  setTransport()

  const { childList, functionList, definedSaaSData } = form.compAttr
  const [[input]] = childList as [[PageComponent]]
  // The form's value is described by the uid of the component, not by the code of the field.
  expect(definedSaaSData).toMatchObject([{ code: 'value', children: [{ label: '名称', code: input.compAttr.uid }] }])
  const [save] = functionList!
  const actions = buildinActionsIn(clickOf(save!)!.actions)
  // 12 is the invoker type for updating, 10 the one for creating.
  expect(actions.map(({ params }) => (params as { interfaceInfo: { id: string } }).interfaceInfo.id)).toEqual([
    '12',
    '10',
  ])
})
