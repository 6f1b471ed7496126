import type { LogicMap, PageVariable, SystemVariable, ValuePath, VarMap } from '@/contracts/lowCode'
import { readCache } from './caches'

/** What a path is read against; a missing record counts as an empty one. */
export interface ValueContext {
  VarMap?: Partial<VarMap>
  /** Values of the page's components, by uid. */
  saasData?: Record<string, unknown>
  systemList?: SystemVariable[]
  logicMaps?: LogicMap[]
  compConfigData?: unknown[]
  /** In which form members read the date or time that a field holds. */
  timeForm?: (uid: string) => string | undefined
  /** The item, card or step that an action runs for. */
  partVariable?: unknown
  /** What came with the event. */
  eventVariable?: unknown
  /** The answer that the running actions work on. */
  resBody?: unknown
  /** The source that "outData" paths walk through. */
  data?: unknown
  /** The component that paths of kind 7 mean. */
  currentCompUid?: string | null
  dynamicCompAttr?: Record<string, Record<string, unknown>>
  pagination?: Pagination
  /** Where an assignment finds the old list that it adds to. */
  oldData?: { data?: unknown; assignType?: PathMode }
}
export interface Pagination {
  current?: number
  pageSize?: number
  [field: string]: unknown
}
/** "selfData": the path says where; "outData": it leads through `data`. */
export type PathMode = 'selfData' | 'outData'

/** The places that a path may begin with. */
export const KIND = {
  param: 1,
  component: 2,
  variable: 3,
  cache: 4,
  item: 5,
  system: 6,
  current: 7,
  event: 8,
  response: 9,
  logic: 11,
} as const

/** The dates that formulas give are values. */
export const isRecord = (value: unknown): value is Record<string, unknown> =>
  typeof value === 'object' && value !== null && !Array.isArray(value) && !(value instanceof Date)

const OWN = Object.prototype.hasOwnProperty

/** A step into a record or list; never into what a prototype brings along. */
export function stepInto(holder: unknown, key: number | string): unknown {
  // `in` first: rules then follow a value that comes only later.
  if (typeof holder !== 'object' || holder === null || !(key in holder) || !OWN.call(holder, key)) return undefined
  const value = (holder as Record<string, unknown>)[key]
  // The request client reads a service's null as undefined and leaves the key: here the two mean different things.
  return value === undefined ? null : value
}
export const walk = (from: unknown, keys: ValuePath): unknown => keys.reduce(stepInto, from)

/** Components may keep their value under their uid with something behind it: the first key that begins with it counts. */
export const entryKey = (saasData: Record<string, unknown>, uid: string): string =>
  Object.keys(saasData).find((key) => key.startsWith(uid)) ?? uid

/** "$value" is the whole value, "formChildComponent" the record of a form. */
export function componentKeys(keys: ValuePath): ValuePath {
  if (keys[0] === '$value') return []
  return keys[0] === 'formChildComponent' ? ['value', ...keys.slice(1)] : keys
}

function readComponent(
  { saasData = {}, dynamicCompAttr }: ValueContext,
  uid: string | null | undefined,
  keys: ValuePath,
) {
  if (!uid) return undefined
  if (String(keys[0]).startsWith('attr:'))
    return walk(dynamicCompAttr, [uid, String(keys[0]).slice('attr:'.length), ...keys.slice(1)])
  const key = entryKey(saasData, uid)
  return OWN.call(saasData, key) ? walk(saasData[key], componentKeys(keys)) : undefined
}

const byId = <T extends { id: string }>(list: T[] | undefined, id: unknown): T | undefined =>
  list?.find((entry) => String(entry.id) === String(id))
const valueOf = (entry?: PageVariable) => entry && (entry.value === undefined ? entry.defaultValue : entry.value)

/** A list is entered at its first element, where the step's key isn't used. */
function walkData(data: unknown, path: ValuePath): unknown {
  let at = data
  for (const key of path) {
    if (!at) return undefined
    at = Array.isArray(at) ? at[0] : stepInto(at, key)
  }
  return at
}

/** The value at a path; undefined where there is none. It never fails. */
export function getValueByPath(
  context: ValueContext,
  path: ValuePath | number | string | null | undefined,
  mode: PathMode = 'selfData',
): unknown {
  const steps: ValuePath = Array.isArray(path) ? path : path === null || path === undefined ? [] : [path as string]
  const [kind, id, ...keys] = steps
  const { VarMap = {} } = context
  if (mode === 'outData')
    return Number(kind) === KIND.variable ? valueOf(byId(VarMap.variableConfig, id)) : walkData(context.data, steps)
  // Canvases may have it as text.
  switch (Number(kind)) {
    case KIND.param:
      return VarMap.paramList ? valueOf(byId(VarMap.paramList, id)) : null
    case KIND.variable:
      return VarMap.variableConfig ? valueOf(byId(VarMap.variableConfig, id)) : null
    case KIND.component:
      return readComponent(context, id === undefined ? undefined : String(id), keys)
    case KIND.current:
      return readComponent(context, context.currentCompUid, steps.slice(1))
    case KIND.cache: {
      const entry = byId(VarMap.cacheList, id)
      return entry && readCache(entry)
    }
    case KIND.system:
      return byId(context.systemList, id)?.value
    case KIND.item:
      return walk(context.partVariable, steps.slice(1))
    case KIND.event:
      return walk(context.eventVariable, steps.slice(1))
    case KIND.response:
      return walk(context.resBody, steps.slice(1))
    case KIND.logic:
      return walk(byId(context.logicMaps, id)?.values, keys)
    default:
      return null
  }
}

interface FlatContext extends Partial<VarMap> {
  saasData?: Record<string, unknown>
  partVariable?: unknown
  systemList?: SystemVariable[]
  logicMaps?: LogicMap[]
}

/** For fields that take a bound or an organisation from elsewhere: here 0 and false count as nothing, and nothing reads "". */
export function getAssignedValue(
  { assignType, rightValue }: { assignType?: number | null; rightValue?: unknown },
  context: FlatContext,
): unknown {
  if (!assignType || !rightValue) return null
  if (assignType === 1) return rightValue
  if (!Array.isArray(rightValue)) return ''
  const [kind, id, ...keys] = rightValue as [number, string, ...string[]]
  const set = (entry?: { value?: unknown; defaultValue?: unknown }) => entry?.value || entry?.defaultValue || ''
  switch (kind) {
    case KIND.param:
      return set(byId(context.paramList, id))
    case KIND.variable:
      return set(byId(context.variableConfig, id))
    case KIND.system:
      return set(byId(context.systemList, id))
    case KIND.logic:
      return set(byId(context.logicMaps, id))
    case KIND.component:
      return readComponent(context, id, keys) ?? ''
    case KIND.cache: {
      const entry = byId(context.cacheList, id)
      return (entry && readCache(entry)) ?? ''
    }
    case KIND.item:
      return stepInto(context.partVariable, id) || ''
    default:
      return ''
  }
}

/** The empty value of a data type, a fresh one each time. */
export function getEmptyValue(dataType?: string): unknown {
  switch (dataType) {
    case 'DATE':
    case 'TIME':
      return null
    case 'OBJECT':
      return {}
    case 'ARRAY':
    case 'ASSOCIATION':
    case 'COMPLEX_ASSOCIATION':
      return []
    default:
      return ''
  }
}

/** What counts as nothing typed or chosen: 0 and false are values. */
export function isEmptyValue(value: unknown): boolean {
  if (typeof value === 'string') return value.trim() === ''
  if (Array.isArray(value)) return value.length === 0
  return value === undefined || value === null || Number.isNaN(value) || (isRecord(value) && !Object.keys(value).length)
}
