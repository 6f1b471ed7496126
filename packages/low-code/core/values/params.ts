/*
 * Turns configured parameters and assignments into the values that are sent or written.
 * resolveAssignValue lets `assigned` pick a source by assignType, then inForm sets dates in their
 * format and cuts long texts. Objects and lists come back to resolveAssignValue for their
 * children, so nested values get their form the same way. buildParamValues runs it over a list
 * after leaving out what isn't to be sent. Nested reads get a copy of the context with another
 * `data` or `oldData`; the context passed in stays unchanged.
 */
import type { ParamConfigItem, ValuePath } from '@/contracts/lowCode'
import { readText } from '@/common/stored'
import { checkShowRules } from '../conditions'
import { dateAsText, dateForm, number2string, string2number } from './dates'
import { getEmptyValue, getValueByPath, isRecord, stepInto, walk, type PathMode, type ValueContext } from './paths'

/** How an item gets its value. */
const ASSIGN = { fixed: 1, path: 2, empty: 3, list: 4, listBefore: 5, itemsBefore: 6, replace: 7, always: 10 } as const

/** What nobody has given; an empty list is something. */
export const isBlank = (value: unknown): boolean =>
  value === '' || value === null || value === undefined || (isRecord(value) && !Object.keys(value).length)
/**
 * Zero and false count as given, and so does a text or list with something in it; a record without
 * a length doesn't.
 */
const isGiven = (rightValue: unknown) =>
  ['number', 'boolean'].includes(typeof rightValue) ||
  Boolean((rightValue as { length?: number } | null | undefined)?.length)
const pathOf = ({ rightValue }: ParamConfigItem) => (Array.isArray(rightValue) ? rightValue : []) as ValuePath
const nameOf = ({ code, value }: ParamConfigItem) => String(code || value)

export const isPaged = ({ pagination, partVariable }: ValueContext): boolean =>
  Boolean(pagination?.current || stepInto(partVariable, 'tablePagination'))

/** What has no source of its own takes its name's value from the item that the call runs for, or from the page that is asked for. */
function readByName({ pagination, partVariable }: ValueContext, { code }: ParamConfigItem): unknown {
  const page = pagination ?? stepInto(partVariable, 'tablePagination')
  const name = String(code)
  // The item comes before the page, and a 0 or false in it stands. Only `size` leads on to a
  // second name: with pageSize 20 and no size, 20 is returned.
  const own = stepInto(partVariable, name) ?? stepInto(page, name)
  return isBlank(own) && name === 'size' ? stepInto(page, 'pageSize') : own
}

function objectFrom(context: ValueContext, item: ParamConfigItem, mode: PathMode): Record<string, unknown> {
  const hasSource = isGiven(item.rightValue)
  // With a path of its own the item is read once and its children walk on from there; without one
  // they keep the caller's mode and data.
  const source = hasSource ? { ...context, data: getValueByPath(context, pathOf(item), mode) } : context
  const record: Record<string, unknown> = {}
  for (const child of item.children ?? []) {
    const value = resolveAssignValue(source, child, hasSource ? 'outData' : mode)
    // With a source, every blank child is dropped. Without one, a blank stays if the child asks
    // for empty, has a path that found nothing, or is an object read by path.
    const isKept =
      !isBlank(value) ||
      (!hasSource &&
        (child.assignType === ASSIGN.empty ||
          (child.assignType === ASSIGN.path && (isGiven(child.rightValue) || child.dataType === 'OBJECT'))))
    if (isKept) record[nameOf(child)] = value
  }
  return record
}

/** Each child of the item is an element of the list. */
function listOfItems(context: ValueContext, { children = [] }: ParamConfigItem, mode: PathMode): unknown[] {
  // An element still being made has no old list, so in outData mode oldValueOf finds an empty
  // record here instead of the surrounding data.
  const own = { ...context, oldData: { data: {}, assignType: mode } }
  return children.flatMap((child) => {
    if (child.dataType === 'ARRAY') return []
    if (child.dataType !== 'OBJECT' || !child.children?.length) {
      const value = child.systemFill && child.defaultValue ? child.defaultValue : resolveAssignValue(own, child, mode)
      return isBlank(value) ? [] : [value]
    }
    const fields = child.children.map((field) => [field, resolveAssignValue(own, field, mode)] as const)
    return [
      Object.fromEntries(
        fields
          .filter(([{ assignType }, value]) => assignType === ASSIGN.empty || !isBlank(value))
          .map(([field, value]) => [nameOf(field), value]),
      ),
    ]
  })
}

const flat = (items: ParamConfigItem[]): ParamConfigItem[] =>
  items.flatMap((item) => [item, ...flat(item.children ?? [])])

/** Each element of the list at the item's path becomes one in the form of the first child. */
function listFromList(context: ValueContext, item: ParamConfigItem, mode: PathMode): unknown[] {
  const source = getValueByPath(context, pathOf(item), mode)
  const [template] = item.children ?? []
  if (!Array.isArray(source) || !template) return []
  const [first, ...keys] = pathOf(template)
  const isObject = template.dataType === 'OBJECT' && Boolean(template.children?.length)
  // Paths of kind 3 are passed over because outData mode reads them from the page's variables, not
  // from the element; fixed and empty assignments read no path.
  const bound = flat(item.children!).find(
    ({ rightValue, assignType }) =>
      isGiven(rightValue) &&
      Number((rightValue as ValuePath)[0]) !== 3 &&
      assignType !== ASSIGN.fixed &&
      assignType !== ASSIGN.empty,
  )
  return source.flatMap((element: unknown) => {
    if (!isObject) {
      // The path ['item', 'name'] needs the element under `item`; a path of one step, such as
      // ['name'], is read straight from the element.
      const data = keys.length ? { [first!]: element } : element
      const value = resolveAssignValue({ ...context, data }, template, 'outData')
      return isBlank(value) ? [] : [value]
    }
    // The first step of the template's path stands for the element, and the rest is walked.
    // Without such a path the element is put under the first step of `bound`: a field with
    // ['item', 'name'] then reads { item: { name: 'a' } } and gets 'a'.
    const data = first !== undefined ? walk(element, keys) : bound ? { [pathOf(bound)[0]!]: element } : template
    const row = template.children!.map(
      (field) => [nameOf(field), resolveAssignValue({ ...context, data }, field, 'outData')] as const,
    )
    return [Object.fromEntries(row.filter(([, value]) => !isBlank(value)))]
  })
}

/** What stands at the place that the assignment writes to. */
function oldValueOf(context: ValueContext, { code }: ParamConfigItem): unknown {
  const { data, assignType = 'selfData' } = context.oldData ?? {}
  return getValueByPath(data === undefined ? context : { ...context, data }, code as ValuePath, assignType)
}

function assigned(context: ValueContext, item: ParamConfigItem, mode: PathMode): unknown {
  const { assignType, dataType, rightValue } = item
  const isNested = dataType === 'OBJECT' || dataType === 'ARRAY'
  // Simple types without an assignment or a usable right side fall back to their name. A fixed ""
  // goes this way too, while a fixed 0 goes on to the switch.
  if (assignType !== ASSIGN.empty && !isNested && !(assignType && isGiven(rightValue))) {
    const named = readByName(context, item)
    return isBlank(named) ? getEmptyValue(dataType) : named
  }
  switch (assignType) {
    case ASSIGN.fixed:
      return rightValue
    case ASSIGN.path:
      return dataType === 'OBJECT' ? objectFrom(context, item, mode) : getValueByPath(context, pathOf(item), mode)
    case ASSIGN.empty:
      return getEmptyValue(dataType)
    case ASSIGN.list:
      return listFromList(context, item, mode)
    case ASSIGN.listBefore:
    case ASSIGN.itemsBefore: {
      const old = oldValueOf(context, item)
      // New elements go ahead of the old ones in a fresh list, so the stored list isn't changed by
      // this.
      const own = (assignType === ASSIGN.listBefore ? listFromList : listOfItems)(context, item, mode)
      return Array.isArray(old) ? [...own, ...(old as unknown[])] : own
    }
    case ASSIGN.replace: {
      const old = oldValueOf(context, item)
      if (!Array.isArray(old)) return old
      // One element is made before the pass and put in for each match, so the matches share it.
      const [next] = listOfItems(context, item, mode)
      return old.map((element: unknown) =>
        checkShowRules({ ...context, rules: item.assignRules, partVariable: element, data: element }) ? next : element,
      )
    }
    default: {
      const named = readByName(context, item)
      return isBlank(named) ? (dataType === 'ARRAY' ? [] : '') : named
    }
  }
}

/** Longer texts are refused by the data objects. */
export const LONGEST: Record<string, number | undefined> = { SHORT_TEXT: 500, LONG_TEXT: 20_000 }

function inForm(given: unknown, { dataType = '', attrVals }: ParamConfigItem): unknown {
  const value = dateAsText(given)
  if (isBlank(value)) return value
  if (dataType === 'DATE' || dataType === 'TIME') {
    const time = string2number(value)
    const { format } = (typeof attrVals === 'string' ? readText(attrVals, {}) : (attrVals ?? {})) as { format?: string }
    // A text that can't be read as a time is passed on as it stands.
    return Number.isNaN(time)
      ? value
      : number2string(time, dateForm(format, dataType === 'TIME' ? 'HH:mm:ss' : undefined))
  }
  const length = LONGEST[dataType]
  // A number in a text field becomes text here, even if it is short enough.
  return length && !isRecord(value) ? String(value).slice(0, length) : value
}

/** The value that a parameter or an assignment asks for. */
export function resolveAssignValue(context: ValueContext, item: ParamConfigItem, mode: PathMode = 'selfData'): unknown {
  // Children get this context too, so paths of kind 7 below the item mean its component unless a
  // child names another.
  const own = item.currentCompUid ? { ...context, currentCompUid: item.currentCompUid } : context
  return inForm(assigned(own, item, mode), item)
}

/**
 * Decides for calls without paging. A simple item needs a fixed value, where 0 and false count, or
 * a path, unless it is assigned as empty or always; an object goes along even without an
 * assignment.
 */
function isIncluded({ dataType, assignType, rightValue }: ParamConfigItem): boolean {
  if (dataType === 'OBJECT' || assignType === ASSIGN.empty || assignType === ASSIGN.always) return true
  if (dataType === 'ARRAY')
    return !assignType || assignType === ASSIGN.itemsBefore || assignType === ASSIGN.replace || isGiven(rightValue)
  if (assignType === ASSIGN.fixed) return rightValue !== '' && rightValue !== null && rightValue !== undefined
  return assignType === ASSIGN.path && isGiven(rightValue)
}

/** A list of parameters as the record that is sent. */
export function buildParamValues(
  items: ParamConfigItem[] | null | undefined,
  context: ValueContext,
): Record<string, unknown> {
  const all = isPaged(context)
  // Of two items with the same name, the later one's value is kept.
  return Object.fromEntries(
    (items ?? [])
      .filter((item) => all || isIncluded(item))
      .map((item) => [nameOf(item), resolveAssignValue(context, item)]),
  )
}

/** A copy in which every missing entry is null: services take away what is null and keep what is missing. */
export function fillUndefined<T>(value: T, fill: unknown = null): T {
  // Lists and records are rebuilt at each depth; a Date is handed back as the same object.
  if (Array.isArray(value)) return value.map((item: unknown) => fillUndefined(item, fill)) as T
  if (!isRecord(value)) return value
  return Object.fromEntries(
    Object.entries(value).map(([key, entry]) => [key, entry === undefined ? fill : fillUndefined(entry, fill)]),
  ) as T
}
