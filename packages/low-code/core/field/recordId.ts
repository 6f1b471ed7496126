import { randomId } from '@/common/randomId'
import { usePage, type FormRecord, type LowCodePage } from '../page'
import { isEmptyValue } from '../values/paths'

/** The page's parameter of that name, also where its author has made none. */
export function paramOf({ varMap, query }: LowCodePage, name: string) {
  const find = () => varMap.paramList.find((entry) => entry.name === name)
  if (!find())
    varMap.paramList.push({ id: randomId(), name, dataType: 'SHORT_TEXT', defaultValue: '', value: query[name] })
  return find()!
}

/** Holds a new record that its form has stored and nobody has emptied since: left standing there, it would be sent once more. */
export const hasMade = (page: LowCodePage): boolean =>
  [...page.records].some(([uid, { known, read }]) => {
    const { value = {} } = (page.saasData[uid] ?? {}) as { value?: object }
    return !isEmptyValue(known) && isEmptyValue(read) && !Object.values(value).every(isEmptyValue)
  }) && !paramOf(page, 'formId').value

/**
 * Which record a form means: the page's parameter "formId" alone says it, for all its forms. With an id each save changes that
 * record, without one each save makes a new one. The form itself sets it only from the first step of a new record to the last.
 */
export function useRecordId(uid: string) {
  const page = usePage()
  const param = paramOf(page, 'formId')
  const told = () => String(param.value ?? param.defaultValue ?? '')
  /** Records whose first steps are stored, the last one isn't. */
  const begun = () => [...page.records.values()].filter(({ isBegun }) => isBegun)
  function next(id = ''): FormRecord {
    const record = { id, known: {}, read: {} }
    page.records.set(uid, record)
    return record
  }
  /** What is known of what stands in the form. */
  const shown = () => page.records.get(uid) ?? next()
  /** '' for a new one. What another form has begun isn't this one's record. */
  function get(): string {
    if (begun().every(({ id }) => id !== told())) return told()
    return shown().isBegun ? shown().id : ''
  }
  return {
    get,
    shown,
    /** What is known of the record that the page means: nothing, if another one stands in the form. */
    own: () => (shown().id === get() ? shown() : next(get())),
    /** `isBegun`: the steps that follow go into the same record. */
    tell(id: string, isBegun?: boolean): void {
      if (!id) return
      Object.assign(shown(), { id, isBegun })
      param.value = id
    },
    /** Its last step is stored. */
    end(): void {
      const { id, isBegun } = shown()
      if (!isBegun) return
      Object.assign(shown(), { id: '', isBegun: false, read: {} })
      if (told() === id) param.value = begun()[0]?.id ?? ''
    },
  }
}
