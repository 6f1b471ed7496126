import { randomId } from '@/common/randomId'
import { usePage, type FormRecord, type LowCodePage } from '../page'

/** The page's parameter of that name, also where its author has made none. */
export function paramOf({ varMap, query }: LowCodePage, name: string) {
  const find = () => varMap.paramList.find((entry) => entry.name === name)
  if (!find())
    varMap.paramList.push({ id: randomId(), name, dataType: 'SHORT_TEXT', defaultValue: '', value: query[name] })
  return find()!
}

/** Which record a form means: the page has one parameter that says it for all its forms. */
export function useRecordId(uid: string) {
  const page = usePage()
  const param = paramOf(page, 'formId')
  const told = () => String(param.value ?? param.defaultValue ?? '')
  /** What another form has created isn't this one's record. */
  const isOwn = (id: string) => ![...page.records].some(([form, { made }]) => form !== uid && id && made === id)

  function next(): FormRecord {
    const record = { made: '', making: '', known: {}, read: {} }
    page.records.set(uid, record)
    return record
  }
  /** All that is known of it. */
  const own = () => page.records.get(uid) ?? next()
  const get = () => (isOwn(told()) ? told() : own().made) || own().making
  return {
    own,
    /** '' for a new one. */
    get,
    /** Whether it was created on this page. */
    isBegun: () => Boolean(get()) && [own().made, own().making].includes(get()),
    /** After the tap the page means the record that was created. */
    tell(id = own().making): void {
      if (!id) return
      param.value = id
      Object.assign(own(), { made: id, making: '' })
    },
    /** The next one is new; other forms keep theirs, also where all have opened with the same. */
    drop(): void {
      const [id, { made }] = [told(), own()]
      const isTold = isOwn(id)
      const others = [...page.records.values()].filter((record) => record !== own())
      if (isTold && id !== made) for (const other of others) other.made ||= id
      next()
      if (isTold) param.value = others.find((other) => other.made)?.made ?? ''
    },
  }
}
