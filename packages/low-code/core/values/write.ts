import { toRaw } from 'vue'
import { plainText } from '@/common/html/markupText'
import type { ValuePath } from '@/contracts/lowCode'
import { findComponentByUid } from '../components'
import type { LowCodePage } from '../page'
import { statisticsOf } from '../subForm/statistics'
import { writeCache } from './caches'
import { componentKeys, entryKey, isEmptyValue, isRecord, KIND } from './paths'

type Fields = Record<string | number, unknown>
const FORBIDDEN = ['__proto__', 'constructor', 'prototype']

/** Sets what stands at the end of the keys; records on the way are made. */
export function setAt(holder: Fields, keys: ValuePath, value: unknown): void {
  if (keys.some((key) => FORBIDDEN.includes(String(key)))) return
  let at = holder
  for (const key of keys.slice(0, -1)) {
    if (typeof at[key] !== 'object' || at[key] === null) at[key] = {}
    at = at[key] as Fields
  }
  at[keys[keys.length - 1]!] = value
}

/** Old and new value in one, where an assignment asks for it. */
const merged = (old: unknown, value: unknown) => (isRecord(old) && isRecord(value) ? { ...old, ...value } : value)

interface Write {
  /** The component that paths of kind 7 mean. */
  currentCompUid?: string | null
  isMerge?: boolean
}

function setComponent(page: LowCodePage, uid: string, keys: ValuePath, value: unknown, isMerge?: boolean): void {
  const [first] = keys
  if (String(first).startsWith('attr:'))
    return setAt((page.dynamicCompAttr[uid] ??= {}), [String(first).slice('attr:'.length), ...keys.slice(1)], value)
  if (value === undefined) return
  const key = entryKey(page.saasData, uid)
  const inside = componentKeys(keys)
  const isInForm = first === 'formChildComponent'
  const old = inside.reduce<unknown>((at, step) => (isRecord(at) ? at[step] : undefined), page.saasData[key])
  const holder = [key, ...inside.slice(0, -1)]
  const last = inside[inside.length - 1]
  const isOfDetail = holder[holder.length - 1] === 'detail'
  // What is known of one record, person or picture isn't true of another.
  if (isOfDetail && last === 'id' && !isEmptyValue(old) && String(old) !== String(value))
    return setAt(page.saasData, holder, { id: value })
  setAt(page.saasData, [key, ...inside], isMerge && !isInForm ? merged(old, value) : value)
  // Rich text is stored as plain text, too.
  if (isOfDetail && last === 'html') setAt(page.saasData, [...holder, 'text'], plainText(String(value ?? '')))
  if (last === 'subForm') setSums(page, holder, value)
}

/** Rules and formulas of the page may name the sums of a table: they follow the rows that an action brings. */
function setSums(page: LowCodePage, place: ValuePath, rows: unknown): void {
  const table = findComponentByUid(String(place[place.length - 1]), page.pageInfor)
  const sums = statisticsOf(table?.compAttr.statisticList, Array.isArray(rows) ? rows : [])
  for (const [code, sum] of Object.entries(sums)) setAt(page.saasData, [...place, code], sum)
}

/**
 * Writes where `getValueByPath` reads. A place that the page doesn't have stays without a value, and system variables,
 * events and answers are never written. Items of lists belong to the event: it writes them itself.
 */
export function setValueByPath(
  page: LowCodePage,
  path: ValuePath,
  value: unknown,
  { currentCompUid, isMerge }: Write = {},
): void {
  const [kind, id, ...keys] = path
  const entryOf = <T extends { id: string }>(list: T[]) => list.find((entry) => String(entry.id) === String(id))
  switch (kind) {
    case KIND.param:
    case KIND.variable: {
      const entry = entryOf(kind === KIND.param ? page.varMap.paramList : page.varMap.variableConfig)
      if (entry) setAt(entry as unknown as Fields, ['value', ...keys], value)
      return
    }
    case KIND.cache: {
      const entry = entryOf(page.varMap.cacheList)
      return entry && writeCache(entry, value)
    }
    case KIND.component:
      return setComponent(page, String(id), keys, value, isMerge)
    case KIND.current:
      return currentCompUid ? setComponent(page, currentCompUid, path.slice(1), value, isMerge) : undefined
    case KIND.logic: {
      const logic = entryOf(page.logicMaps)
      if (logic) setAt(logic as unknown as Fields, ['values', ...keys], value)
    }
  }
}

/** Assignment types whose value is the whole new list; 5 brings the old elements along. */
const WHOLE = [1, 2, 4]

/** Writes into the item that the event came from: a record takes the fields, a list the elements. */
export function setItem(item: unknown, value: unknown, assignType?: number | null): void {
  if (!Array.isArray(item)) {
    if (isRecord(item) && isRecord(value)) Object.assign(item, value)
    return
  }
  const own = item as unknown[]
  const elements: unknown[] = Array.isArray(value) ? value : value === undefined ? [] : [value]
  const known = new Set(own.map(toRaw))
  if (assignType === 3) own.splice(0)
  else if (WHOLE.includes(assignType ?? 0)) own.splice(0, own.length, ...elements)
  else if (assignType === 5) own.push(...elements.filter((element) => !known.has(toRaw(element))))
  else if (assignType === 6) own.push(...elements.slice(0, 1))
}
