import { computed, nextTick } from 'vue'
import { readText } from '@/common/stored'
import type { PaasReply, PageComponent } from '@/contracts/lowCode'
import { usePage, type UnansweredRecord } from '../page'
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
  unanswered?: UnansweredRecord
}

/** The record that a form edits: its values on the page, and the one that is stored. */
export function useRecord(form: PageComponent) {
  const page = usePage()
  const { uid, useFrontendData } = form.compAttr
  const recordId = useRecordId(uid)
  const stored = useStoredRecord(uid)
  const service = useRecordService(form, recordId, stored)
  /** Fields that have opened with what stood there before: what others compute as they open doesn't take its place. */
  let opened = new Set<string>()
  /** What stood there when the click that is under way had stored the record. */
  let justStored: FormValue = {}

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
      stored.doubt({ [key]: value()[key] })
      if (ofPage.value.has(key)) page.updateSaasData({ uid: key, data })
      else if (entry()?.value) value()[key] = data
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
    stored.record = record ?? {}
    const isBegun = recordId.isBegun()
    const isWhole = Boolean(record) && !isFrontend && !isBegun
    const values = isWhole ? valuesOf(stored.record) : saasValue2formValue(record, form)
    // A record that was begun on this page still gets starting values, where it hasn't been given any yet.
    if (isBegun)
      for (const [key, data] of Object.entries(values)) if (data === null && !stored.isKnown(key)) delete values[key]
    // What actions have already put where the record has nothing stays; not what an earlier reading had found there.
    const isGiven = ([key, data]: [string, unknown]) => (values[key] ?? null) === null && !stored.has(key, data)
    set({ ...value(), ...values, ...Object.fromEntries(Object.entries(value()).filter(isGiven)) })
    opened = new Set(isWhole ? fieldsIn(form).map(({ compAttr }) => compAttr.uid) : Object.keys(values))
    stored.set({})
    stored.add(values)
    return values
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
      const old = stored.texts()
      const record = isFrontend || isEmptyValue(stored.record) ? undefined : await readStored()
      // What was stored here meanwhile is newer.
      if (!record || stored.texts() !== old) return
      const own = stored.missing(value())
      const values = Object.entries(valuesOf(record)).filter(([key]) => !(key in own))
      const news = stored.missing(Object.fromEntries(values))
      if (isEmptyValue(news)) return
      stored.record = record
      await follow(async () => {
        // What fields work out for others is stored with them.
        page.isFilling = true
        set({ ...value(), ...news })
        stored.add(news)
        await nextTick()
        page.isFilling = false
      })
    },
    /** Stores the record, or those of its fields. Whoever has failed has told the member why. */
    async store(fieldCodes?: string[]): Promise<SaveResult> {
      try {
        const res = await service.send(current(fieldCodes))
        const success = isDone(res)
        // Not what stood there before: the member may have emptied a field meanwhile.
        justStored = success ? copy(value()) : {}
        if (!success && !isFailed(res)) tellFailure(res, page.pageId)
        return { success, res }
      } catch (failure) {
        console.warn('record of a form', failure)
        return { success: false }
      }
    },
    /** Whether anything of those fields isn't stored yet. */
    isChanged: (fieldCodes?: string[]) => !service.isSent(current(fieldCodes)),
    /** Before the actions of a button set what they want stored. */
    noteChanges: () => stored.doubt(value()),
    /** After a click the page means the record that it has created. One that it has emptied again is done: the next one is new. */
    settleId(mayBeNext = false): void {
      const isEmptied = bindings().some(({ uid: key }) => !isEmptyValue(justStored[key]) && isEmptyValue(value()[key]))
      justStored = {}
      if (!mayBeNext || !isEmptied) return recordId.tell()
      recordId.drop()
      initFormValue()
    },
    leave: (): LeftRecord => ({
      value: value(),
      known: stored.texts(),
      id: recordId.get(),
      changing: [...page.changing].map((change) => change.uid),
      unanswered: page.unansweredRecords.get(uid),
    }),
    /** What the member had typed when the sign-in ended stands there again, in the same record; all else is as it is stored now. */
    async takeBack(left: LeftRecord): Promise<void> {
      const id = recordId.get()
      if (id && left.id !== id) return
      let { known } = left
      if (!id && left.id) {
        const reply = await service.read(left.id).catch(() => undefined)
        // A record that is gone is a new one.
        if (!reply || isUnknown(reply) || isRecord(reply.data)) {
          recordId.create(left.id)
          recordId.tell()
          stored.set(known)
        }
        // Without an answer it goes on as it was left.
        if (isRecord(reply?.data)) initFormValue(reply.data)
        else known = {}
      }
      if (left.unanswered) page.unansweredRecords.set(uid, left.unanswered)
      const typed = Object.entries(left.value).filter(([key, data]) => JSON.stringify(data) !== known[key])
      for (const [key] of typed) opened.add(key)
      for (const key of left.changing ?? []) opened.delete(key)
      set({ ...value(), ...Object.fromEntries(typed) })
    },
    /** Hands the record to the page that has opened this one. */
    setReturnData(): void {
      if (isFrontend)
        paramOf(page, 'formData').value = JSON.stringify(formValue2saasValue(current(), form, stored.record))
    },
  }
}
