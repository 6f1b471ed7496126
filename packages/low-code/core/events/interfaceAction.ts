import { readText } from '@/common/stored'
import { toast } from '@/common/feedback/feedback'
import { masked } from '@/common/feedback/masked'
import { t } from '@/common/i18n/i18n'
import { isRefused, statusOf } from '@/common/request/failure'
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

/** A test view changes nothing, also once it has been left: whoever taps there learns why nothing happens. */
export function isOnlyTested({ address }: EventRun): boolean {
  if (isTestView(address)) toast(t('mrl.lowCode.testView'))
  return isTestView(address)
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
  { page, extraData: { isOvertaken } }: Pick<EventRun, 'page' | 'extraData'>,
  { isShowLoading }: PageAction,
  ask: () => Promise<T>,
): Promise<T> {
  try {
    return await (isShowLoading ? masked(ask) : ask())
  } catch (failure) {
    if (isOvertaken && !isRefused(failure) && statusOf(failure) !== 401) page.unanswered.add(isOvertaken)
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
function namedAnswer({ resBody }: ApiInfo, answer: PaasReply): unknown {
  const [first] = typeof resBody === 'string' ? readText<ParamConfigItem[]>(resBody, []) : (resBody ?? [])
  return first ? { [String(first.code)]: answer } : answer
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
  if (!apiInfo?.reqUri || (!isRead(apiInfo) && isOnlyTested(manager))) return
  if (!isRead(apiInfo) && lacksFile(manager, paramsConfig)) return false
  /** A field that only sends itself works nothing out. */
  const isHeard = Boolean(outputParams?.length || returnActions?.success?.length)
  const { page, extraData } = manager
  /** The member has typed on: another answer is on its way. */
  const isLate = () => isRead(apiInfo) && manager.extraData.isOvertaken?.()
  let answer: PaasReply
  try {
    answer = await whileAsking({ page, extraData: isHeard ? extraData : {} }, action, () =>
      requestInterface({ ...callOf(manager, payload), apiInfo, paramsConfig }),
    )
  } catch (failure) {
    if (isLate()) return
    await manager.runActions(returnActions?.fail, undefined, run)
    bus.emit('interfaceError', failure)
    return
  }
  if (isLate()) return
  const hasFailed = apiInfo.type === 4 ? isFailed(answer) : !isDirect(apiInfo) && Number(answer.code) !== 0
  // A refusal only tells something new where something else was asked.
  if (manager.eventType === 'change' || (isRead(apiInfo) && !hasFailed)) manager.takeBack(outputParams)
  // It neither says yes nor why not: nobody has told the member.
  if (hasFailed && !isFailed(answer)) tellFailure(undefined, manager.page.pageId)
  if (hasFailed) return void (await manager.runActions(returnActions?.fail, { interfaceResponse: answer }, run))
  if (!isRead(apiInfo)) tellSent(manager, answer)
  const interfaceResponse = apiInfo.type === 2 ? namedAnswer(apiInfo, answer) : answer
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
