import { readText } from '@/common/stored'
import type { ActionPayload, PageAction, ParamConfigItem } from '@/contracts/lowCode'
import { callScript } from '../scripts/runScript'
import { makeSuperVar } from '../scripts/superVar'
import { resolveAssignValue } from '../values/params'
import type { ActionHandler, EventRun } from './action.types'

/** Scripts get texts; what is missing, 0, false or empty reaches them as the text "undefined". */
function argument(manager: EventRun, item: ParamConfigItem, payload: ActionPayload | undefined): string {
  const isAnswer = item.code === 'responseData' && !item.rightValue && payload?.interfaceResponse !== undefined
  const value = isAnswer ? payload.interfaceResponse : resolveAssignValue(manager.context(payload), item)
  if (!value) return 'undefined'
  return typeof value === 'object' ? JSON.stringify(value) : String(value)
}

/** Calls a function of the page's own script, or of the company's component around the trigger. What it answers takes the place of the service's answer for the next actions. */
export const setCustomCode: ActionHandler = (manager, { actionFunc, params }: PageAction, payload) => {
  const { page, extraData } = manager
  const superVar = makeSuperVar(manager)
  const items = typeof params === 'string' ? readText<ParamConfigItem[]>(params, []) : (params as ParamConfigItem[])
  const args =
    Array.isArray(items) && items.length && items[0]!.code !== 'superVar'
      ? [...items.map((item) => argument(manager, item, payload)), superVar, {}]
      : [superVar, {}, payload ?? {}]
  const script = extraData.custom?.script ?? `${page.defaultActions}\n${page.pageActions}`
  return callScript(script, String(actionFunc), args)
}
