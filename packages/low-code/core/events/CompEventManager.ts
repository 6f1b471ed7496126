import { onSessionChange } from '@/common/identity/forget'
import type { ActionPayload, EventBinding, EventCallbacks, EventExtraData, PageAction } from '@/contracts/lowCode'
import { isOpen } from '../openPages'
import type { LowCodePage } from '../page'
import { tellFailure } from '../request/failures'
import { isRecord } from '../values/paths'
import type { EventRun, Run } from './action.types'
import { actionHandlers } from './actions'
import { EventValues } from './EventValues'

let session = 0
onSessionChange(() => void session++)

/** Runs the actions of one event. A new one is made for each; what outlives it stands in `mrlPaaS`. */
export class CompEventManager extends EventValues implements EventRun {
  private readonly session = session
  private readonly started: Promise<unknown>[] = []

  readonly address = location.href
  opening = this.page.modal?.opening
  backAt?: string

  isLeft = (): boolean => (this.backAt ? location.href !== this.backAt : !isOpen(this.page))

  /** Settles when all lists of the event have ended, also those that the main list didn't wait for. */
  async execute(
    eventType: string,
    eventList: EventBinding[] | undefined,
    extraData: EventExtraData = {},
    callbacks: EventCallbacks = {},
  ): Promise<void> {
    Object.assign(this, { eventType, extraData, callbacks })
    callbacks.executeStartCallback?.()
    try {
      const binding = Array.isArray(eventList) ? eventList.find((one) => one.eventType === eventType) : undefined
      const { interfaceResponse } = extraData
      const payload = interfaceResponse === undefined ? undefined : { interfaceResponse }
      const run: Run = { isStopped: false }
      await this.runActions(binding?.actions, payload, run)
      // One may start others, and each may stop the event.
      for (const list of this.started) await list
      if (this.isStopped(run)) callbacks.failedAction?.()
      else await callbacks.executeActionsFinished?.()
    } catch (error) {
      console.error('事件管理器异常:', error)
      tellFailure(error, this.page.pageId)
    } finally {
      callbacks.finallyCallback?.()
    }
  }

  async runActions(
    actions: PageAction[] | undefined,
    payload?: ActionPayload,
    run: Run = { isStopped: false },
  ): Promise<false | void> {
    let asked = 0
    /** A form changes its record or creates one: what follows may change "formId", and its other group would hold, too. */
    let isStored = false
    for (const action of actions ?? []) {
      if (action.conditionGroup) {
        if ((isStored && action.isFormBuildinCondition) || !this.holds(action.conditionGroup, payload)) continue
        isStored ||= Boolean(action.isFormBuildinCondition)
        if ((await this.runActions(action.actions, payload, run)) === false) return false
        continue
      }
      if (run.judged && !(await run.judged)) run.isStopped = true
      if (this.isStopped(run)) {
        this.callbacks.buttonLoading?.(true)
        return false
      }
      if (!action.type) continue
      if (action.type === 'setInterface') asked++
      const result = await this.runAction(action, payload, run)
      if (result === false) {
        run.isStopped = true
        return false
      }
      // A script may change the answer for the actions behind it.
      if (action.type === 'setCustomCode' && result && payload?.interfaceResponse !== undefined)
        payload.interfaceResponse = result
    }
    this.callbacks.buttonLoading?.(asked)
  }

  /** Also once the sign-in is over: what is left would close the page that the member comes back to. */
  private isStopped = ({ isStopped }: Run): boolean => isStopped || this.session !== session

  private async runAction(action: PageAction, payload: ActionPayload | undefined, run: Run): Promise<unknown> {
    if (action.isBuildinAction && typeof action.buildinAction === 'function') {
      const answer = await action.buildinAction(action, payload, this.extraData)
      const isDone = isRecord(answer) && Number(answer.code) === 0
      const { success, fail } = action.returnActions ?? (action.params as PageAction | undefined)?.returnActions ?? {}
      // The list stops, but what is to be done about the failure is done to its end.
      this.start(isDone ? success : fail, { interfaceResponse: answer }, answer === false ? undefined : run)
      return answer
    }
    const handler = actionHandlers[action.type!]
    if (!handler) return console.warn(`nobody knows the action "${action.type}"`)
    return handler(this, action, payload, run)
  }

  start(actions: PageAction[] | undefined, payload?: ActionPayload, run?: Run): void {
    if (!actions?.length) return
    const list = this.runActions(actions, payload, run)
    // The event hears of its failure once the main list has ended, or has told of its own.
    list.catch(() => undefined)
    this.started.push(list)
  }

  async runLater(actions: PageAction[] | undefined, payload: ActionPayload | undefined): Promise<void> {
    try {
      await this.runActions(actions, payload)
    } catch (error) {
      console.error('事件管理器异常:', error)
      tellFailure(error, this.page.pageId)
    }
  }

  raise = (eventType: string, bindings: EventBinding[], extraData: EventExtraData): Promise<void> =>
    runPageEvent(this.page, eventType, bindings, extraData)
}

/** Runs what the author has bound to an event of the page itself. */
export function runPageEvent(
  page: LowCodePage,
  eventType: string,
  bindings: EventBinding[] | undefined = page.pageEvents,
  extraData: EventExtraData = {},
): Promise<void> {
  const triggerInfo = { id: page.pageId, type: 'page', label: page.appInfor.default?.title ?? '' }
  return new CompEventManager(page).execute(eventType, bindings, { triggerInfo, ...extraData })
}
