import { randomId } from '@/common/randomId'
import { usePage, type LowCodePage } from '../page'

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
  const { makers } = page
  const param = paramOf(page, 'formId')
  /** In the click that is under way: its actions still mean a new record. */
  let created = ''

  const told = () => String(param.value ?? param.defaultValue ?? '')
  /** What another form has created isn't this one's record. */
  const isOwn = (id: string) => (makers.get(id) ?? uid) === uid
  const meant = () => (isOwn(told()) ? told() : ([...makers].reverse().find(([, maker]) => maker === uid)?.[0] ?? ''))

  return {
    /** '' for a new one. */
    get: () => meant() || created,
    /** Whether it was created on this page. */
    isBegun: () => makers.has(meant()),
    create: (id: string) => void (created = id),
    /** After the click the page means the record that was created. */
    tell(): void {
      if (!created) return
      makers.set(created, uid)
      param.value = created
      created = ''
    },
    /** The next one is new; other forms keep theirs. */
    drop(): void {
      if (isOwn(told())) param.value = ''
      for (const [id, maker] of makers) if (maker === uid) makers.delete(id)
      created = ''
    },
  }
}
