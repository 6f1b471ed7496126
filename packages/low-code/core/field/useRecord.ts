import { useEventListener } from '@vueuse/core'
import { computed, nextTick } from 'vue'
import { readText } from '@/common/stored'
import type { PaasReply, PageComponent } from '@/contracts/lowCode'
import { usePage } from '../page'
import type { ValueHolder } from '../place'
import { isFailed, isUnknown, refusal, replyText, tellFailure } from '../request/failures'
import { copy } from '../values/copy'
import { isEmptyValue, isRecord } from '../values/paths'
import { countedValues } from './countedValues'
import { paramOf, useRecordId } from './recordId'
import {
  fieldCodeOf,
  fieldsIn,
  formValue2saasValue,
  hasLost,
  saasValue2formValue,
  uid2fieldCode,
  type FormValue,
  type StoredRecord,
} from './records'
import { isDone, useRecordService } from './recordService'
import { useStoredRecord } from './storedRecord'

export interface SaveResult {
  success: boolean
  res?: PaasReply
}

/** A form as its sign-in has left it. */
export interface LeftRecord {
  value: FormValue
  /** What of it was stored, by uid. */
  known: Record<string, string>
  /** '' as long as it isn't stored, or nobody knows. */
  id: string
  /** Fields whose "change" the sign-in has cut off. */
  changing?: string[]
  /** It was sent under this mark, without an answer. */
  requestId?: string
}

/** The record that a form edits: its values on the page, and the one that is stored. */
export function useRecord(form: PageComponent) {
  const page = usePage()
  const { uid, useFrontendData } = form.compAttr
  const recordId = useRecordId(uid)
  const { own } = recordId
  const stored = useStoredRecord(own)
  const service = useRecordService(form, recordId, stored)
  /** Fields that have opened with what stood there before: what others compute as they open doesn't take its place. */
  let opened = new Set<string>()

  const entry = () => page.saasData[uid] as { value?: FormValue } | undefined
  const value = (): FormValue => entry()?.value ?? {}
  /** What is typed now belongs to the next one. */
  const isOver = () =>
    (own().isOver ||= !own().isStoring && own().storedAs === recordId.get() && hasLost(own().left ?? {}, value(), form))
  /** Before a button of the page begins: the next one may fill again what it empties. */
  function noteTap(): void {
    if (!isOver() && own().storedAs !== undefined) own().left ??= copy(value())
  }
  useEventListener('click', noteTap, { capture: true })
  const set = (next: FormValue) => page.updateSaasData({ uid, data: { value: next } })
  const bindings = () => uid2fieldCode(fieldsIn(form))
  /** What is no field keeps its value on the page, where rules and actions look for it: lists, tabs, shown texts. */
  const isOfPage = (part: PageComponent) => !fieldCodeOf(part) && (part.type !== 'form' || part.compAttr.useSaaSData)
  const ofPage = computed(() => new Set(fieldsIn(form).flatMap((part) => (isOfPage(part) ? part.compAttr.uid : []))))
  const holder: ValueHolder = {
    told: new Map(),
    isStored: (key) => opened.has(key) || page.isStoredRow,
    read: (key) => (ofPage.value.has(key) ? page.saasData[key] : value()[key]),
    write(key, data) {
      if (ofPage.value.has(key)) return page.updateSaasData({ uid: key, data })
      // Only fields write here: actions set the page's values themselves.
      if (own().isEnded) goOn()
      else isOver()
      stored.doubt({ [key]: value()[key] })
      const { left } = own()
      if (left) left[key] = copy(data)
      if (entry()?.value) value()[key] = data
      else set({ [key]: data })
    },
  }

  /** The page that opened this one keeps the record: it comes and goes as the parameter "formData". A link has no such page. */
  const isFrontend = Boolean((page.opener && page.query.formData !== undefined) || useFrontendData)
  /** Rejects when the record can't be read: an empty form would overwrite it. */
  async function readStored(): Promise<StoredRecord | undefined> {
    if (isFrontend) return readText<StoredRecord | null>(paramOf(page, 'formData').value, null) ?? undefined
    const id = recordId.get()
    if (!id || page.appSubFormUid) return undefined
    const reply = await service.read(id)
    if (isFailed(reply) || !isRecord(reply.data)) throw refusal(replyText(reply, page.pageId))
    return isOver() ? undefined : reply.data
  }
  /** What a stored record lacks is empty: no starting value returns. */
  function valuesOf(record: StoredRecord): FormValue {
    const empty = bindings().map(({ uid: key }) => [key, null])
    return { ...Object.fromEntries(empty), ...saasValue2formValue(record, form) }
  }
  /** Read while a button works: what the service has emptied, no button has. */
  const noteRead = () => void (own().left &&= copy(value()))
  function initFormValue(record?: StoredRecord): FormValue {
    own().read = record ?? {}
    const isBegun = recordId.isBegun()
    const isWhole = Boolean(record) && !isFrontend && !isBegun
    const values = isWhole ? valuesOf(record!) : saasValue2formValue(record, form)
    // A record that was begun on this page still gets starting values, where it hasn't been given any yet.
    if (isBegun)
      for (const [key, data] of Object.entries(values)) if (data === null && !stored.isKnown(key)) delete values[key]
    // What actions have already put where the record has nothing stays; not what an earlier reading had found there.
    const isGiven = ([key, data]: [string, unknown]) => (values[key] ?? null) === null && !stored.has(key, data)
    set({ ...value(), ...values, ...Object.fromEntries(Object.entries(value()).filter(isGiven)) })
    opened = new Set(isWhole ? fieldsIn(form).map(({ compAttr }) => compAttr.uid) : Object.keys(values))
    stored.set(values)
    noteRead()
    return values
  }

  /** A form stays with its record until buttons empty it again, once it is stored: then the next one begins. */
  function settle(): void {
    if (!isOver()) return recordId.tell()
    recordId.drop()
    for (const { compAttr } of fieldsIn(form))
      if (compAttr.fieldDetail?.dataType === 'AUTO_NUMBER') delete value()[compAttr.uid]
    initFormValue()
  }
  /** The member types on: until the next tap all changes are theirs. */
  function goOn(): void {
    settle()
    own().left = undefined
  }

  /** Rows of a new record are new, too, also where they were left standing, or an action has brought them from another. */
  function freeRows(): void {
    for (const data of Object.values(value()))
      if (isRecord(data) && Array.isArray(data.subForm)) for (const row of data.subForm) delete (row as StoredRecord).id
  }
  /** What is to be stored of the fields for these codes, or of all. */
  function current(fieldCodes?: string[]): FormValue {
    const values = countedValues(form, page, copy(value()), stored.isKnown)
    if (!fieldCodes) return values
    const own = bindings().filter(({ fieldCode }) => fieldCodes.includes(fieldCode))
    return Object.fromEntries(own.map(({ uid: key }) => [key, values[key]]))
  }

  return {
    isFrontend,
    holder,
    entry,
    value,
    readStored,
    initFormValue,
    /** Another page may have changed the record: what nobody has changed here follows it. */
    async readAgain(follow = (change: () => unknown) => change()): Promise<void> {
      const { known, read } = own()
      const record = isFrontend || isEmptyValue(read) ? undefined : await readStored()
      // What was stored here meanwhile is newer.
      if (!record || own().known !== known) return
      const changed = stored.missing(value())
      const values = Object.entries(valuesOf(record)).filter(([key]) => !(key in changed))
      const news = stored.missing(Object.fromEntries(values))
      if (isEmptyValue(news)) return
      own().read = record
      await follow(async () => {
        // What fields work out for others is stored with them.
        page.isFilling = true
        set({ ...value(), ...news })
        stored.add(news)
        noteRead()
        await nextTick()
        page.isFilling = false
      })
    },
    /** Stores the record, or those of its fields. Whoever has failed has told the member why. */
    async store(fieldCodes?: string[]): Promise<SaveResult> {
      // Other buttons of the page wait: they mean the record as it is stored.
      const change = { uid, isOvertaken: () => true }
      page.changing.add(change)
      try {
        if (!recordId.get()) freeRows()
        const res = await service.send(current(fieldCodes))
        const success = isDone(res)
        // Not what stood there before: the member may have emptied a field meanwhile.
        if (success) Object.assign(own(), { left: copy(value()), storedAs: recordId.get(), isStoring: false })
        if (!success && !isFailed(res)) tellFailure(res, page.pageId)
        return { success, res }
      } catch (failure) {
        console.warn('record of a form', failure)
        return { success: false }
      } finally {
        page.changing.delete(change)
      }
    },
    /** Whether anything of those fields isn't stored yet. */
    isChanged: (fieldCodes?: string[]) => !service.isSent(current(fieldCodes)),
    /** Before the actions of a button set what they want stored. */
    noteChanges(isStoring = true): void {
      settle()
      stored.doubt(value())
      Object.assign(own(), { left: copy(value()), isStoring, isEnded: false })
    },
    /** What they have set is as it was before. */
    undoActions(): void {
      const { left = value(), requestId } = own()
      // An answer that got lost may stand for a record that is stored with it: the next save has to tell.
      stored.doubt(value())
      const nothing = requestId || recordId.get() ? null : undefined
      for (const [key, data] of Object.entries(value()))
        if (JSON.stringify(data) !== JSON.stringify(left[key]))
          value()[key] = left[key] === undefined ? nothing : left[key]
    },
    /** After a tap. */
    settle(): void {
      // Refused, the record is as it was, and the form as the tap has left it.
      if (own().isStoring) own().left = copy(value())
      settle()
      Object.assign(own(), { isStoring: false, isEnded: true })
    },
    leave(): LeftRecord {
      // The tap that the sign-in cuts off may have begun the next one.
      settle()
      return {
        value: value(),
        known: own().known,
        id: recordId.get(),
        changing: [...page.changing].map((change) => change.uid),
        requestId: own().requestId,
      }
    },
    /** What the member had typed when the sign-in ended stands there again, in the same record; all else is as it is stored now. */
    async takeBack(left: LeftRecord): Promise<void> {
      const id = recordId.get()
      if (id && left.id !== id) return
      let { known } = left
      if (!id) {
        const reply = left.id ? await service.read(left.id).catch(() => undefined) : undefined
        // A record that is gone is a new one.
        if (!reply || isUnknown(reply) || isRecord(reply.data)) {
          recordId.tell(left.id)
          Object.assign(own(), { known, requestId: left.requestId, storedAs: left.id || undefined })
        }
        // Without an answer it goes on as it was left.
        if (isRecord(reply?.data)) initFormValue(reply.data)
        else known = {}
      }
      const typed = Object.entries(left.value).filter(([key, data]) => JSON.stringify(data) !== known[key])
      for (const [key] of typed) opened.add(key)
      for (const key of left.changing ?? []) opened.delete(key)
      set({ ...value(), ...Object.fromEntries(typed) })
    },
    /** Hands the record to the page that has opened this one. */
    setReturnData(): void {
      if (isFrontend) paramOf(page, 'formData').value = JSON.stringify(formValue2saasValue(current(), form, own().read))
    },
  }
}
