/*
 * Writes into the built-in save actions of a form which interfaces create and change its records,
 * and with which parameters. The interfaces of the data object are looked up once, then applied in
 * place to the button lists of the form and of its steps. An action inside a group gets the one
 * interface that fits its kind, an action outside gets both. Assignments made earlier are carried
 * over by parameter code, so filling again does not lose them.
 */
import { randomId } from '@/common/randomId'
import { readText } from '@/common/stored'
import type { ApiInfo, PageAction, PaasReply, ParamConfigItem } from '@/contracts/lowCode'
import type { FormSettings, FunctionButton } from '../form.types'
import { clickOf, isStepButton } from './buildinConditions'
import { buildParamsConfig, getObjectCrudApis, type ApiDetail } from './objectApis.api'

interface Interfaces {
  createApiDetailRes: PaasReply<ApiDetail>
  updateApiDetailRes: PaasReply<ApiDetail>
  clientTypes: unknown
  objectId: string
}

/** What was assigned to a parameter before stays with it. */
const combined = (body: ParamConfigItem[] = [], old: ParamConfigItem[] = []): ParamConfigItem[] =>
  body.map((item) => ({ ...item, ...old.find(({ code }) => code === item.code) }))

/**
 * `uniqueCode` is new on every call, so two fillings of the same interface differ in it. A reply
 * without data still gives a definition, with an empty parameter list.
 */
function definitionOf({ data = {} }: PaasReply<ApiDetail>, clientTypes: unknown, old?: ParamConfigItem[]) {
  const { version, invokerType, invokerCode, resBody } = data.apiService ?? {}
  const interfaceInfo = {
    id: String(data.id ?? ''),
    reqUri: '',
    reqMethod: 'PATCH',
    resBody: typeof resBody === 'string' ? readText(resBody, null) : resBody,
    version,
    clientType: clientTypes,
    invokerType,
    invokerCode,
    uniqueCode: randomId(),
  }
  // The interface decides which parameters there are, the old list what they hold: a known code
  // keeps its old entry over the freshly reset one, and an old code that the interface no longer
  // has drops out.
  return { interfaceInfo, contentConfig: combined(buildParamsConfig(data as Partial<ApiInfo>).body, old) }
}

/** Tells the built-in actions of the buttons how the data object is created and changed. */
export function fillBuildinInterfaces(functionList: FunctionButton[] = [], interfaces: Interfaces): void {
  const { createApiDetailRes, updateApiDetailRes, clientTypes, objectId } = interfaces
  // Creates `params` on the action itself when absent, so that the later assignment lands in the
  // stored button.
  const paramsOf = (action: PageAction) => (action.params ??= {}) as Record<string, unknown>
  const fill = (action: PageAction) => {
    const params = paramsOf(action)
    // Any other subtype than "updateData" counts as creating.
    const reply = action.subType === 'updateData' ? updateApiDetailRes : createApiDetailRes
    const { interfaceInfo, contentConfig } = definitionOf(reply, clientTypes, params.contentConfig as ParamConfigItem[])
    // `contentConfig` was read as the old list above before it is replaced here; the other order
    // would lose the assignments.
    Object.assign(params, { objectId, interfaceInfo: { ...interfaceInfo, resBody: null }, contentConfig })
  }
  /** Outside a group an action does either. */
  const fillBoth = (action: PageAction) => {
    const params = paramsOf(action)
    // The order is fixed: create first, update second. Each entry carries its own `contentConfig`,
    // and both start from the same old list, which is left in place on the action.
    const interfaceInfos = [createApiDetailRes, updateApiDetailRes].map((reply) => {
      const { interfaceInfo, contentConfig } = definitionOf(
        reply,
        clientTypes,
        params.contentConfig as ParamConfigItem[],
      )
      return { ...interfaceInfo, contentConfig }
    })
    Object.assign(params, { objectId, interfaceInfos })
  }
  for (const button of functionList.filter(isStepButton))
    for (const action of clickOf(button)?.actions ?? []) {
      // A marked action directly under the click is filled with both interfaces; otherwise the
      // entry is taken as a group and its direct actions are filled one by one.
      if (action.isBuildinAction) fillBoth(action)
      else (action.actions ?? []).filter(({ isBuildinAction }) => isBuildinAction).forEach(fill)
    }
}

/** The same for all buttons of a form, those of its steps included. */
export async function loadBuildinInterfaces(
  { objectId, clientTypes }: Pick<Interfaces, 'objectId' | 'clientTypes'>,
  { functionList, tabOptions = [] }: FormSettings,
): Promise<void> {
  // Awaited before any button is touched, so a lookup that rejects leaves them all unchanged.
  const apis = await getObjectCrudApis({ objectId, clientTypes })
  for (const list of [functionList, ...tabOptions.map((step) => step.functionList)])
    fillBuildinInterfaces(list, { ...apis, objectId, clientTypes })
}

/** The interfaces that the records of a form go through. */
export function objectApis(appCode: string, dataObjectCode: string) {
  // For "demo" and "device" this gives "/demo/device", and from it "/model/demo/device/{id}" and
  // "/demo/device/upsert".
  const path = `/${appCode}/${dataObjectCode}`
  const apis: [string, string][] = [
    [`/model${path}/{id}`, 'POST'],
    [`${path}/upsert`, 'PUT'],
    [path, 'POST'],
    [path, 'PUT'],
    [`${path}/{id}`, 'GET'],
  ]
  return apis.map(([uri, method]) => ({ uri, method, operatorType: 1 }))
}
