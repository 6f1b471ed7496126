import { readText } from '@/common/stored'
import { toast } from '@/common/feedback/feedback'
import { masked } from '@/common/feedback/masked'
import { t } from '@/common/i18n/i18n'
import { isRefused } from '@/common/request/failure'
import type {
  ActionPayload,
  ApiInfo,
  Assignment,
  PageAction,
  ParamConfigItem,
  ParamsConfig,
  PaasReply,
} from '@/contracts/lowCode'
import { bus } from '@/common/bus'
import { isUploading } from '../files/uploadsOf'
import { isFailed, tellFailure } from '../request/failures'
import { isDirect, requestInterface } from '../request/interface.api'
import { isTestView } from '../menuId'
import { tellStored } from '../openPages'
import { listOf } from '../values/storedList'
import type { ActionHandler, EventRun } from './action.types'
import type {} from './busEvents'

interface InterfaceSettings {
  interfaceInfo?: ApiInfo
  apiInfo?: ApiInfo
  inputParams?: ParamsConfig
  paramsConfig?: ParamsConfig
  outputParams?: Assignment[]
  returnActions?: PageAction['returnActions']
}

/** Older pages hold them in `params`, newer ones on the action. */
export function settingsOf<T extends object>(action: PageAction): T {
  const params = (typeof action.params === 'string' ? readText<object>(action.params, {}) : action.params) as object
  return { ...params, ...action } as unknown as T
}

/** A test view changes nothing: whoever taps there learns why nothing happens. */
export function isOnlyTested(): boolean {
  if (isTestView()) toast(t('mrl.lowCode.testView'))
  return isTestView()
}
/** It would go out without a file that is on its way. What a field sends at each change goes out with the next one again. */
export function lacksFile({ page, eventType }: EventRun, params: unknown = {}): boolean {
  const isHeld = eventType !== 'change' && isUploading(page, params)
  if (isHeld) toast(t('mrl.lowCode.file.unsent'))
  return isHeld
}
const isRead = ({ reqMethod }: ApiInfo) => (reqMethod ?? 'GET').toUpperCase() === 'GET'

/** What an event hands to a service beside the parameters. */
export const callOf = (manager: EventRun, payload: ActionPayload | undefined) => ({
  ...manager.context(payload),
  outerPageId: manager.page.pageId,
})

/** The mask stands for as long as the service takes, where the author wants one. What a field's "change" got no answer to is noted. */
export async function whileAsking<T>(
  { page, extraData: { isOvertaken } }: EventRun,
  { isShowLoading }: PageAction,
  ask: () => Promise<T>,
): Promise<T> {
  try {
    return await (isShowLoading ? masked(ask) : ask())
  } catch (failure) {
    if (isOvertaken && !isRefused(failure)) page.unanswered.add(isOvertaken)
    throw failure
  }
}

/**
 * After a tap the forms on the page have nothing unsent any more, also for what follows. Any event may have changed what
 * stands below the page, but for who gets a list of records for an answer.
 */
export const tellSent = (
  { page, eventType }: Pick<EventRun, 'page' | 'eventType'>,
  answer: PaasReply,
  byScript = false,
): void => {
  if (Array.isArray(answer?.datas)) return
  if (eventType === 'click') bus.emit('tapSent', page, byScript)
  tellStored(page)
}

/** The bare answer of a service outside the platform stands under the name of its first field. */
export function namedAnswer({ type, resBody }: ApiInfo, answer: PaasReply): unknown {
  const [first] = listOf(resBody)
  return type === 2 && first ? { [String(first.code)]: answer } : answer
}

/** Asks a service, takes values from its answer, and runs what belongs to success or failure. */
export const setInterface: ActionHandler = async (manager, action, payload, run) => {
  const {
    interfaceInfo,
    apiInfo = interfaceInfo,
    inputParams,
    paramsConfig = inputParams,
    outputParams,
    returnActions,
  } = settingsOf<InterfaceSettings>(action)
  if (!apiInfo?.reqUri || (!isRead(apiInfo) && isOnlyTested())) return
  if (!isRead(apiInfo) && lacksFile(manager, paramsConfig)) return false
  /** The member has typed on: another answer is on its way. */
  const isLate = () => isRead(apiInfo) && manager.extraData.isOvertaken?.()
  /** There is nothing to look up any more: that the service says no to that is no failure. */
  const isEmptied = isRead(apiInfo) && manager.extraData.isEmptied
  let answer: PaasReply
  try {
    answer = await whileAsking(manager, action, () =>
      requestInterface({ ...callOf(manager, payload), apiInfo, paramsConfig }, { noPopupMessage: isEmptied }),
    )
  } catch (failure) {
    if (isLate()) return
    if (manager.eventType === 'change' && isRefused(failure)) manager.takeBack(outputParams)
    else if (isEmptied) tellFailure(failure, manager.page.pageId)
    await manager.runActions(returnActions?.fail, undefined, run)
    bus.emit('interfaceError', failure)
    return
  }
  if (isLate()) return
  const hasFailed = apiInfo.type === 4 ? isFailed(answer) : !isDirect(apiInfo) && Number(answer.code) !== 0
  // A refusal only tells something new where something else was asked.
  if (manager.eventType === 'change' || (isRead(apiInfo) && !hasFailed)) manager.takeBack(outputParams)
  // It neither says yes nor why not: nobody has told the member.
  if (hasFailed && !isFailed(answer) && !isEmptied) tellFailure(undefined, manager.page.pageId)
  if (hasFailed) return void (await manager.runActions(returnActions?.fail, { interfaceResponse: answer }, run))
  if (!isRead(apiInfo)) tellSent(manager, answer)
  const interfaceResponse = namedAnswer(apiInfo, answer)
  manager.assign(outputParams, interfaceResponse)
  await manager.runActions(returnActions?.success, { interfaceResponse }, run)
  bus.emit('interfaceSuccess', interfaceResponse)
}

/** Changes a record of a data object; its fields stand in `contentConfig`. */
export const setData: ActionHandler = (manager, action, payload, run) => {
  const { contentConfig } = settingsOf<{ contentConfig?: ParamConfigItem[] | ParamsConfig }>(action)
  const paramsConfig = Array.isArray(contentConfig) ? { body: contentConfig } : contentConfig
  return setInterface(manager, { paramsConfig, ...action }, payload, run)
}
