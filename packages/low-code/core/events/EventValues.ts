import { toRaw } from 'vue'
import { checkShowRules } from '../conditions'
import type {
  ActionPayload,
  Assignment,
  ConditionGroup,
  EventCallbacks,
  EventExtraData,
  I18nText,
  LayoutInfo,
  ParamConfigItem,
  ValuePath,
} from '@/contracts/lowCode'
import { findComponentByUid } from '../components'
import { asOpening, contextOf, type LowCodePage } from '../page'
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

/** What an answer has put there, by the assignment that names the place. */
const answered = new WeakMap<ParamConfigItem, unknown>()

/** What the actions of an event read and write. */
export class EventValues {
  eventType = ''
  extraData: EventExtraData = {}
  callbacks: EventCallbacks = {}
  /** Where values that an opened page returns belong. */
  layoutInfo: LayoutInfo = {}

  constructor(readonly page: LowCodePage) {}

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
      if (this.extraData.keepsStored) void asOpening(this.page)
      return
    }
    const { partVariable, compName } = this.extraData
    if (compName === 'select-activity') return this.writeActivities(String(path[1]), value, item.assignType)
    if (isRecord(partVariable) && path[1]) setAt(partVariable, path.slice(1), value)
    else setItem(partVariable, value, item.assignType)
    this.callbacks.currentObjchanged?.()
  }

  /** What a record brings along counts more than what its fields compute when it opens. */
  private keeps(path: ValuePath): boolean {
    const [kind, uid, key, uidInForm] = path
    if (kind !== KIND.component || String(key).startsWith('attr:')) return false
    const isInForm = key === 'formChildComponent'
    const { isStoredRow, touched, typed } = this.page
    const isKept =
      this.eventType === 'created'
        ? // The member has begun before the page had its first answers.
          touched.has(String(isInForm ? uidInForm : uid))
        : this.extraData.keepsStored && (isInForm || isStoredRow || typed.has(String(uid)))
    return Boolean(isKept) && !isEmptyValue(this.read(path, undefined))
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
      const old = answered.get(toRaw(item))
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
      if (item.assignType === 2 && !item.isMerge) answered.set(toRaw(item), value)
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
