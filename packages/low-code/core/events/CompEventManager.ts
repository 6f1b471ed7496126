import { nextTick, toRaw } from 'vue'
import { onSessionChange } from '@/common/identity/forget'
import { checkShowRules } from '../conditions'
import type {
  ActionPayload,
  Assignment,
  ConditionGroup,
  EventBinding,
  EventCallbacks,
  EventExtraData,
  I18nText,
  LayoutInfo,
  PageAction,
  ParamConfigItem,
  ValuePath,
} from '@/contracts/lowCode'
import { findComponentByUid } from '../components'
import { isOpen } from '../openPages'
import { contextOf, type LowCodePage } from '../page'
import { tellFailure } from '../request/failures'
import { resolveDynamicText } from '../texts'
import { resolveAssignValue } from '../values/params'
import {
  getValueByPath,
  isEmptyValue,
  isRecord,
  KIND,
  stepInto,
  type PathMode,
  type ValueContext,
} from '../values/paths'
import { setAt, setItem, setValueByPath } from '../values/write'
import { actionHandlers } from './actions'

/** Lists that one answer of `false` stops together. */
export interface Run {
  isStopped: boolean
  /** One of them asks whether all is filled in well: the others wait for what comes of it. */
  judged?: Promise<boolean>
}

let session = 0
onSessionChange(() => void session++)

/** What an answer has put where its assignment says. */
const brought = new WeakMap<ParamConfigItem, unknown>()

/** Runs the actions of one event. A new one is made for each; what outlives it stands in `mrlPaaS`. */
export class CompEventManager {
  eventType = ''
  extraData: EventExtraData = {}
  callbacks: EventCallbacks = {}
  /** Where values that an opened page returns belong. */
  layoutInfo: LayoutInfo = {}
  private readonly session = session
  private readonly started: Promise<unknown>[] = []

  /** The page that stood over this one when the event began; the last one that it has opened itself. */
  opening?: number
  /** It has closed its page itself: what follows is meant for whoever is back on the one below. */
  hasClosed = false

  constructor(readonly page: LowCodePage) {
    this.opening = page.modal?.opening
  }

  /** The member has gone elsewhere meanwhile. */
  isLeft = (): boolean => !this.hasClosed && !isOpen(this.page)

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
      const isStopped = (await this.runActions(binding?.actions, payload)) === false
      // One may start others.
      for (const list of this.started) await list
      if (isStopped) callbacks.failedAction?.()
      else await callbacks.executeActionsFinished?.()
    } catch (error) {
      console.error('事件管理器异常:', error)
      tellFailure(error, this.page.pageId)
    } finally {
      callbacks.finallyCallback?.()
    }
  }

  /** Answers false when an action has stopped the list; `payload` is the answer that its actions work on. */
  async runActions(
    actions: PageAction[] | undefined,
    payload?: ActionPayload,
    run: Run = { isStopped: false },
  ): Promise<false | void> {
    let asked = 0
    for (const action of actions ?? []) {
      if (action.conditionGroup) {
        if (
          this.holds(action.conditionGroup, payload) &&
          (await this.runActions(action.actions, payload, run)) === false
        )
          return false
        continue
      }
      if (run.judged && !(await run.judged)) run.isStopped = true
      // The member has signed out: what is left would be done in the name of the next one.
      if (run.isStopped || this.session !== session) {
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

  /** Runs a list beside the one that goes on. */
  start(actions: PageAction[] | undefined, payload?: ActionPayload, run?: Run): void {
    if (!actions?.length) return
    const list = this.runActions(actions, payload, run)
    // The event hears of its failure once the main list has ended, or has told of its own.
    list.catch(() => undefined)
    this.started.push(list)
  }

  /** For lists that a dialog or another page starts after the event: whatever stopped its list doesn't stop these. */
  async runLater(actions: PageAction[] | undefined, payload: ActionPayload | undefined): Promise<void> {
    try {
      await this.runActions(actions, payload)
    } catch (error) {
      console.error('事件管理器异常:', error)
      tellFailure(error, this.page.pageId)
    }
  }

  component = (uid: string) => findComponentByUid(uid, this.page.pageInfor)

  /** What the values of an action are read against. */
  context(payload: ActionPayload | undefined, more: ValueContext = {}): ValueContext {
    const { partVariable, eventParams, interfaceResponse } = this.extraData
    return contextOf(this.page, {
      partVariable,
      eventVariable: eventParams,
      resBody: payload?.interfaceResponse ?? interfaceResponse,
      ...more,
    })
  }

  holds = (rules: ConditionGroup, payload: ActionPayload | undefined): boolean =>
    checkShowRules({ ...this.context(payload), rules })

  read = (path: ValuePath, payload: ActionPayload | undefined): unknown => getValueByPath(this.context(payload), path)

  /** A text of an action with its values, in the member's language. */
  text = (text: string | undefined, payload: ActionPayload | undefined, i18n?: I18nText | null): string => {
    const { partVariable, eventVariable: eventParams, resBody: interfaceResponse, ...page } = this.context(payload)
    return resolveDynamicText({ ...page, text, extraData: { partVariable, eventParams, interfaceResponse, i18n } })
  }

  write(path: ValuePath, value: unknown, item: ParamConfigItem = {}): void {
    if (this.keeps(path)) return
    if (path[0] !== KIND.item) {
      setValueByPath(this.page, path, value, item)
      if (this.extraData.keepsStored) this.noteBrought(path)
      return
    }
    const { partVariable, compName } = this.extraData
    if (compName === 'select-activity') return this.writeActivities(String(path[1]), value, item.assignType)
    if (isRecord(partVariable) && path[1]) setAt(partVariable, path.slice(1), value)
    else setItem(partVariable, value, item.assignType)
    this.callbacks.currentObjchanged?.()
  }

  /** Until the fields have heard of it. */
  private noteBrought(path: ValuePath): void {
    const { brought } = this.page
    for (const key of path) brought.add(key)
    void nextTick(() => path.forEach((key) => brought.delete(key)))
  }

  /** What a record brings along counts more than what its fields compute when it opens. */
  private keeps(path: ValuePath): boolean {
    const { isStoredRow, touched, typed } = this.page
    // Or the member has begun before the page had its first answers.
    const isBegun = this.eventType === 'created' && touched.has(String(path[path[2] === 'formChildComponent' ? 3 : 1]))
    if (!(this.extraData.keepsStored || isBegun) || path[0] !== KIND.component) return false
    const isOwn = (isStoredRow || isBegun || typed.has(String(path[1]))) && !String(path[2]).startsWith('attr:')
    return (isOwn || path[2] === 'formChildComponent') && !isEmptyValue(this.read(path, undefined))
  }

  /** The activity selector keeps its lists itself. */
  private writeActivities(key: string, value: unknown, assignType?: number | null): void {
    if (assignType === 3) return
    const { partVariable } = this.extraData
    const old = stepInto(partVariable, key)
    const known = Array.isArray(old) ? (old as unknown[]) : []
    // What is added comes with the old ones behind it.
    const isAdded = assignType === 6 && Array.isArray(value)
    const next = isAdded ? [...known, ...(value as unknown[]).slice(0, value.length - known.length)] : value
    this.callbacks.currentObjchanged?.(next, key)
    // The page that chooses may hand back one after the other.
    this.extraData = { ...this.extraData, partVariable: { ...(partVariable as object), [key]: next } }
  }

  /** Takes values from `data`, or from the page where none is given, to where the assignments say. */
  assign(assignConfig: Assignment[] | undefined, data?: unknown, payload?: ActionPayload): void {
    const answer = payload ?? (data === undefined ? undefined : { interfaceResponse: data })
    for (const entry of assignConfig ?? []) {
      const isGuarded = entry.conditionGroup && entry.paramMaps && this.holds(entry.conditionGroup, answer)
      const items = isGuarded ? entry.paramMaps! : entry.code ? [entry] : []
      for (const item of items) this.assignOne(item, data, answer)
    }
  }

  /** A device that nobody knows has no name, least of all that of the last one: what an earlier answer has put there goes. */
  takeBack(assignConfig: Assignment[] = []): void {
    for (const item of assignConfig.flatMap((entry) => entry.paramMaps ?? [entry])) {
      const path = item.code as ValuePath
      const old = brought.get(toRaw(item))
      // What the member has changed since is theirs.
      if (old !== undefined && toRaw(this.read(path, undefined)) === old) this.write(path, null, item)
    }
  }

  private assignOne(item: ParamConfigItem, data: unknown, payload?: ActionPayload): void {
    const mode: PathMode = data === undefined ? 'selfData' : 'outData'
    const path = (Array.isArray(item.code) ? item.code : [item.code]) as ValuePath
    const { belongto, parentUid = '', stageIndex = 0 } = this.layoutInfo
    if (path[0] !== KIND.item || belongto !== 'stage-container') {
      const value = resolveAssignValue(this.context(payload, { data }), item, mode)
      if (item.assignType === 2 && !item.isMerge) brought.set(toRaw(item), value)
      return this.write(path, value, item)
    }
    // The page was opened from a step: its own record takes the values.
    const at = Math.max(0, stageIndex - 1)
    const stage = this.read([KIND.component, parentUid, at], payload)
    const formData = (stepInto(stage, 'formData') ?? {}) as Record<string, unknown>
    const context = this.context(payload, { data, oldData: { data: formData, assignType: 'outData' } })
    const value = resolveAssignValue(context, { ...item, code: path.slice(1) }, mode)
    this.write([KIND.component, parentUid, at, 'formData', ...path.slice(1)], value)
  }
}
