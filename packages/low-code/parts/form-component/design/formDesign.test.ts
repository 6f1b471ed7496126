import { expect, test } from 'vitest'
import type { PageAction } from '@/contracts/lowCode'
import { attachBuildinConditions, buildinActionsIn, clickOf, makeFormStep } from './buildinConditions'
import { fillBuildinInterfaces } from './buildinInterfaces'

const formIdInfo = { id: 'p1' }

test('the buttons of a new step create a record or change it, get their groups once and learn the interfaces', () => {
  const { functionList } = makeFormStep({ label: '第一步', formIdInfo })
  const save = functionList[2]!
  attachBuildinConditions(functionList, { id: '7' }, formIdInfo)
  const groups = clickOf(save)!.actions!
  expect(groups.map(({ formBuildinConditionType }) => formBuildinConditionType as string)).toEqual(['update', 'create'])
  expect(buildinActionsIn(groups).map(({ params }) => (params as { id: string }).id)).toEqual(['7', '7'])

  const detail = (id: number) => ({
    code: 0,
    data: { id, reqBody: [{ code: 'name' }], apiService: { version: 'v1' } },
  })
  fillBuildinInterfaces(functionList, {
    createApiDetailRes: detail(1),
    updateApiDetailRes: detail(2),
    clientTypes: 1,
    objectId: '7',
  })
  const idsOf = (actions: PageAction[]) =>
    buildinActionsIn(actions).map(({ params }) => (params as { interfaceInfo: { id: string } }).interfaceInfo.id)
  expect(idsOf(groups)).toEqual(['2', '1'])
  expect(buildinActionsIn(groups)[0]!.params).toMatchObject({ objectId: '7', contentConfig: [{ code: 'name' }] })
})
