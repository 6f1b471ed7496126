import { computed } from 'vue'
import { readText } from '@/common/stored'
import type { PaasReply, PageComponent } from '@/contracts/lowCode'
import { asOpening, usePage, type FormRecord } from '../page'
import type { ValueHolder } from '../place'
import { isFailed, refusal, replyText, tellFailure } from '../request/failures'
import { copy } from '../values/copy'
import { isEmptyValue, isRecord } from '../values/paths'
import { countedValues } from './countedValues'
import { paramOf, useRecordId } from './recordId'
import {
  fieldCodeOf,
  fieldsIn,
  formValue2saasValue,
  saasValue2formValue,
  uid2fieldCode,
  type FormValue,
  type StoredRecord,
} from './records'
import { idIn, isDone, useRecordService } from './recordService'
import { useStoredRecord } from './storedRecord'

export interface SaveResult {
  success: boolean
  res?: PaasReply
}

/** A form as its sign-in has left it. */
export interface LeftRecord extends Omit<FormRecord, 'read'> {
  value: FormValue
  /** Fields whose "change" the sign-in has cut off. */
  changing?: string[]
}

/** The record that a form edits: its values on the page, and the one that is stored. */
export function useRecord(form: PageComponent) {
  const page = usePage()
  const { uid, useFrontendData } = form.compAttr
  const recordId = useRecordId(uid)
  const { own, shown } = recordId
  const stored = useStoredRecord(shown)
  const service = useRecordService(form, recordId, stored)
  /** Fields that have opened with what stood there before: what others compute as they open doesn't take its place. */
  let opened = new Set<string>()
  /** From a tap on: the form without what the actions of its button set there. */
  let typed: FormValue = {}
  /** The tap under way has stored it, with the last of its steps. */
  let isStored = false

  const entry = () => page.saasData[uid] as { value?: FormValue } | undefined
  const value = (): FormValue => entry()?.value ?? {}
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
      stored.doubt({ [key]: value()[key] })
      typed[key] = copy(data)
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
    return reply.data
  }
  /** What a stored record lacks is empty: no starting value returns. */
  function valuesOf(record: StoredRecord): FormValue {
    const empty = bindings().map(({ uid: key }) => [key, null])
    return { ...Object.fromEntries(empty), ...saasValue2formValue(record, form) }
  }
  function initFormValue(record?: StoredRecord): FormValue {
    own().read = record ?? {}
    const { isBegun } = own()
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
    return values
  }

  /** After a tap. The next record has a number of its own. */
  function settle(): void {
    if (!isStored) return
    isStored = false
    recordId.end()
    if (recordId.get()) return
    for (const { compAttr } of fieldsIn(form))
      if (compAttr.fieldDetail?.dataType === 'AUTO_NUMBER') delete value()[compAttr.uid]
  }
  /** Rows of a new record are new, too, also where they were left standing, or an action has brought them from another. */
  function freeRows(): void {
    for (const data of Object.values(value()))
      if (isRecord(data) && Array.isArray(data.subForm)) for (const row of data.subForm) delete (row as StoredRecord).id
  }
  /** What is to be stored of the fields for these codes, or of all. */
  function current(fieldCodes?: string[]): FormValue {
    const values = countedValues(form, page, copy(value()))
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
    isNew: () => !recordId.get(),
    /** Between the steps of a new one, or of one that goes back to its opener as a whole. */
    isHalf: () => isFrontend || Boolean(shown().isBegun),
    /** Another page may have changed the record, or this one means another by now: what nobody has changed here follows it. */
    async readAgain(follow = (change: () => unknown) => change()): Promise<void> {
      const { known, read } = shown()
      const record = isFrontend || isEmptyValue(read) ? undefined : await readStored()
      // What was stored here meanwhile is newer.
      if (!record || shown().known !== known) return
      Object.assign(own(), { known, read: record })
      const changed = stored.missing(value())
      const values = Object.entries(valuesOf(record)).filter(([key]) => !(key in changed))
      const news = stored.missing(Object.fromEntries(values))
      if (isEmptyValue(news)) return
      await follow(async () => {
        set({ ...value(), ...news })
        stored.add(news)
        await asOpening(page)
      })
    },
    /** Stores the record, or those of its fields; `goesOn`: further steps belong to it. Whoever has failed has told the member why. */
    async store(fieldCodes?: string[], goesOn = false): Promise<SaveResult> {
      // Other buttons of the page wait: they mean the record as it is stored.
      const change = { uid, isOvertaken: () => true }
      page.changing.add(change)
      try {
        const isNew = !recordId.get()
        if (isNew) freeRows()
        const res = await service.send(current(fieldCodes))
        const success = isDone(res)
        if (success && isNew && goesOn) recordId.tell(idIn(res), true)
        isStored = success && !goesOn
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
    noteTap(): void {
      stored.doubt(value())
      typed = copy(value())
    },
    /** What they have set is as it was before. */
    undoTap(): void {
      // An answer that got lost may stand for a record that is stored with it: the next save has to tell.
      stored.doubt(value())
      const nothing = shown().requestId || recordId.get() ? null : undefined
      for (const [key, data] of Object.entries(value()))
        if (JSON.stringify(data) !== JSON.stringify(typed[key]))
          value()[key] = typed[key] === undefined ? nothing : typed[key]
    },
    settle,
    leave(): LeftRecord {
      settle()
      const { id, isBegun, known, requestId } = own()
      const changing = [...page.changing].map((change) => change.uid)
      return { value: value(), known, id, isBegun, changing, requestId }
    },
    /** What the member had typed when the sign-in ended stands there again, in the same record: one that was opened is as it is stored now. */
    takeBack({ value: typed, known, id, isBegun, requestId, changing = [] }: LeftRecord): void {
      const isOpened = Boolean(recordId.get())
      if (isOpened && id !== recordId.get()) return
      if (!isOpened) {
        recordId.tell(id, isBegun)
        Object.assign(own(), { known, requestId })
      }
      const mine = Object.entries(typed).filter(([key, data]) => !isOpened || JSON.stringify(data) !== known[key])
      for (const [key] of mine) {
        opened.add(key)
        page.touched.add(key)
      }
      for (const key of changing) opened.delete(key)
      set({ ...value(), ...Object.fromEntries(mine) })
    },
    /** Hands the record to the page that has opened this one, with what no field here shows. */
    setReturnData(): void {
      if (!isFrontend) return
      const { read } = own()
      const empty = Object.fromEntries(bindings().map(({ fieldCode }) => [fieldCode, undefined]))
      const record = { ...read, ...empty, ...formValue2saasValue(current(), form, read) }
      paramOf(page, 'formData').value = JSON.stringify(record)
    },
  }
}
