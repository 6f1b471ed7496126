import { bus } from '@/common/bus'
import { toast, toastUntil } from '@/common/feedback/feedback'
import { downloadFileById } from '../download'
import { t } from '@/common/i18n/i18n'
import type {
  ApiInfo,
  Formula,
  PageAction,
  ParamConfigItem,
  ParamsConfig,
  PaasReply,
  ValuePath,
} from '@/contracts/lowCode'
import { numberLimits } from '../field/numbers'
import { evaluateFormula, formulaValues, getFormulaValue } from '../formulas'
import { isFailed } from '../request/failures'
import { getInterfaceUrl, requestInterface, requestLogicFlow } from '../request/interface.api'
import { calculate, startProcess } from '../request/services.api'
import { askReply } from '../request/paas.api'
import { dateAsText, number2string, string2number } from '../values/dates'
import { numberOf, toPlaces, withoutRest } from '../values/numbers'
import { buildParamValues } from '../values/params'
import { getValueByPath, isEmptyValue, isRecord } from '../values/paths'
import type { ActionHandler, EventRun } from './action.types'
import { callOf, isOnlyTested, lacksFile, settingsOf, tellSent, whileAsking } from './interfaceAction'
import type {} from './busEvents'

/** Starts a workflow with the page's values. What follows, "started" or the way back, counts on it: it has no list of its own. */
export const setWorkfSubmit: ActionHandler = async (manager, action, payload) => {
  const { id, formKey, inputParams } = settingsOf<{ id?: string; formKey?: string; inputParams?: ParamConfigItem[] }>(
    action,
  )
  if (lacksFile(manager, inputParams)) return false
  const formVariables = buildParamValues(inputParams, manager.context(payload))
  try {
    const answer = await whileAsking(manager, action, () =>
      startProcess({ formVariables, formKey, handleType: 'submit', processDefId: id }, manager.page.pageId),
    )
    if (!isFailed(answer)) tellSent(manager, answer)
    bus.emit(isFailed(answer) ? 'interfaceError' : 'interfaceSuccess', answer)
    return !isFailed(answer)
  } catch (failure) {
    bus.emit('interfaceError', failure)
    return false
  }
}

const NUMBERS = ['INTEGER', 'DECIMAL', 'STATISTICS']
/** As the formula service reads them: dates as texts of their instant without the zone's sign. */
function forService(value: unknown, dataType = ''): unknown {
  // Also one that was emptied again: it isn't 0.
  if (NUMBERS.includes(dataType)) return isEmptyValue(value) ? NaN : Number(value)
  if (dataType !== 'DATE' && dataType !== 'TIME') return value
  const time = string2number(value)
  if (Number.isNaN(time)) return ''
  // A time belongs to no day and no zone: the service gets the hour that the member reads.
  return dataType === 'TIME'
    ? number2string(time, 'YYYY-MM-DDTHH:mm:ss.000')
    : new Date(time).toISOString().slice(0, -1)
}

/** A field for numbers takes a result with the places that members can type there. */
function fitted(manager: EventRun, target: ValuePath, result: unknown): unknown {
  const field = manager.component(String(target.filter((key) => key !== '$value').pop()))
  if (field?.compName === 'number' && result === '') return null
  const isText = ['input', 'text_area'].includes(field?.compName ?? '')
  if (typeof result !== 'number') return isText ? dateAsText(result) : result
  // Others are computed with what stands in a hidden one.
  if (field?.compName !== 'number' || field.compAttr.operator === 'hide') return withoutRest(result)
  return toPlaces(result, numberLimits(field.compAttr, () => undefined).precision)
}

/** Computes a value of the page, here or on the server. */
export const setCalculate: ActionHandler = async (manager, action, payload) => {
  const { target, calculate: formula } = settingsOf<{ target: ValuePath; calculate: Formula }>(action)
  const isHere = formula.calculateMode === 'front'
  const values = formulaValues(formula, ({ code, dataType }) => {
    const value = manager.read(code, payload)
    if (!isHere) return forService(value, dataType)
    // Services and rows of tables hold numbers as texts, too.
    if (typeof value === 'string' && NUMBERS.includes(dataType ?? '')) return numberOf(value)
    // A field that was emptied lacks its number as one that nobody has touched.
    return value ?? undefined
  })
  const text = formula.formula ?? ''
  const result = isHere
    ? evaluateFormula(text, values)
    : await whileAsking(manager, action, () => calculate(text, values, manager.page.pageId))
  if (!isHere && manager.extraData.isOvertaken?.()) return
  if (result === undefined) return
  manager.write(target, fitted(manager, target, result), { currentCompUid: String(target[1]) })
}

interface Criterion {
  code: string
  operator?: string
  rightType?: number
  rightFieldPath?: ValuePath | Formula
  rightValue?: unknown
  subCriteria?: Criterion[]
}

/** Copies records that fit the conditions of the action. */
export const copyData: ActionHandler = async (manager, action, payload, run) => {
  const {
    sourceObject,
    dataObjectConfig = sourceObject?.dataObjectConfig,
    returnActions,
  } = settingsOf<{
    sourceObject?: { dataObjectConfig?: CopySource }
    dataObjectConfig?: CopySource
    returnActions?: PageAction['returnActions']
  }>(action)
  if (!dataObjectConfig?.interfaceInfo || isOnlyTested()) return
  const { partVariable } = manager.extraData
  const data: Record<string, unknown> = isRecord(partVariable) ? { ...partVariable } : {}
  const context = manager.context(payload)
  for (const { code, operator = '', rightType, rightFieldPath, rightValue } of (
    dataObjectConfig.customFileterConfig?.subCriteria ?? []
  ).flatMap(({ subCriteria = [] }) => subCriteria)) {
    if (rightType === 2 && Array.isArray(rightFieldPath) && rightFieldPath.length) {
      const value = getValueByPath(context, rightFieldPath as ValuePath)
      data[code] = typeof value === 'string' && ['in', 'notIn'].includes(operator) ? value.split(',') : value
    } else if (rightType === 3 && (rightFieldPath as Formula | undefined)?.formula)
      data[code] = getFormulaValue(rightFieldPath as Formula, context)
    else if (rightType === 0) data[code] = rightValue
  }
  const { url, baseUrl } = getInterfaceUrl(dataObjectConfig.interfaceInfo)
  const answer = await askReply({
    url,
    baseURL: baseUrl,
    method: 'PATCH',
    body: { data },
    outerPageId: manager.page.pageId,
  })
  if (!isFailed(answer)) tellSent(manager, answer)
  const { success, fail } = returnActions ?? {}
  manager.start(isFailed(answer) ? fail : success, { interfaceResponse: answer }, run)
}
interface CopySource {
  interfaceInfo?: ApiInfo
  customFileterConfig?: { subCriteria?: Criterion[] }
}

/** Runs a flow of services. */
export const setLogicflow: ActionHandler = async (manager, action, payload, run) => {
  const { reqUri, reqMethod, paramsConfig, version, returnActions } = settingsOf<{
    reqUri?: string
    reqMethod?: string
    paramsConfig?: ParamConfigItem[]
    version?: string
    returnActions?: PageAction['returnActions']
  }>(action)
  if (!reqUri || isOnlyTested()) return
  if (lacksFile(manager, paramsConfig)) return false
  const data = buildParamValues(paramsConfig, manager.context(payload))
  const answer = await whileAsking(manager, action, () =>
    requestLogicFlow({ path: reqUri, method: reqMethod, data, version, outerPageId: manager.page.pageId }),
  )
  if (isFailed(answer)) return manager.start(returnActions?.fail, undefined, run)
  tellSent(manager, answer)
  manager.start(returnActions?.success, { interfaceResponse: answer }, run)
}

/** Hands values to a logic of the page and starts it. */
export const setLogic: ActionHandler = (manager, action, payload, run) => {
  const {
    id,
    paramConfig = [],
    data,
  } = settingsOf<{ id?: string; paramConfig?: ParamConfigItem[]; data?: unknown }>(action)
  if (!id) return false
  manager.assign(
    paramConfig.map((param) => ({ ...param, code: [11, id, String(param.name)] })),
    data,
    payload,
  )
  const logic = manager.page.logicMaps.find((one) => String(one.id) === String(id))
  manager.start(logic?.bindingInfo?.[0]?.actions, payload, run)
}

interface ImExport {
  bindInfo: ApiInfo
  inputParams?: ParamsConfig
  /** 1: the file comes at once. */
  strategy?: number
}

/** Imports and exports records, or lists what is on its way. */
export const setImExport: ActionHandler = async (manager, { subType, params }, payload) => {
  if (subType === 'import') return bus.emit('openImportModal', manager.page, { configData: params })
  if (subType === 'taskList') return bus.emit('openTaskListModal', manager.page, params)
  if (subType !== 'export') return
  const { bindInfo, inputParams, strategy } = params as ImExport
  const done = toastUntil(t('mrl.lowCode.exporting'))
  let answer: PaasReply<{ id?: string }>
  try {
    answer = await requestInterface(
      { ...callOf(manager, payload), apiInfo: bindInfo, paramsConfig: inputParams, partVariable: {} },
      { assignData: { handleType: '2' } },
    )
  } finally {
    done()
  }
  if (isFailed(answer)) return
  if (Number(strategy) === 1) await downloadFileById(String(answer.data?.id))
  else toast(t('mrl.lowCode.exportQueued'))
}
