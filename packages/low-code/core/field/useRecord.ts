import { computed, toRaw } from 'vue'
import { randomId } from '@/common/randomId'
import { isRefused } from '@/common/request/failure'
import { readText } from '@/common/stored'
import type { PaasReply, PageComponent } from '@/contracts/lowCode'
import { usePage } from '../page'
import type { ValueHolder } from '../place'
import { isFailed, isUnknown, refusal, replyText, tellFailure } from '../request/failures'
import { isRecord } from '../values/paths'
import { createRecord, getRecord, updateRecord, type RecordPlace } from './record.api'
import {
  fieldsIn,
  formValue2saasValue,
  saasValue2formValue,
  uid2fieldCode,
  type FormValue,
  type StoredRecord,
} from './records'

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
  /** Sent without an answer: it may be stored, or not. */
  unanswered?: { record: StoredRecord & { requestId: string }; value: FormValue }
}

const textOf = (value: unknown) => JSON.stringify(value)
/** As the services say that a record is stored; one that says nothing has stored none for sure. */
const isDone = ({ code }: PaasReply) => code !== undefined && code !== null && Number(code) === 0

/** The record that a form edits: its values on the page, and the one that is stored. */
export function useRecord(form: PageComponent) {
  const page = usePage()
  const { uid } = form.compAttr
  const place = (): RecordPlace => ({
    appCode: page.appCode,
    dataObjectCode: String(form.compAttr.dataObjectCode ?? ''),
    outerPageId: page.pageId,
  })

  /** Every page with a form has it: the id of the record. */
  function param(name: string) {
    const found = page.varMap.paramList.find((entry) => entry.name === name)
    if (found) return found
    page.varMap.paramList.push({
      id: randomId(),
      name,
      dataType: 'SHORT_TEXT',
      defaultValue: '',
      value: page.query[name],
    })
    return page.varMap.paramList[page.varMap.paramList.length - 1]!
  }
  const idParam = param('formId')
  let ownId = [...page.makers].reverse().find(([, maker]) => maker === uid)?.[0] ?? ''
  /** One parameter for all forms of the page: what another form has created isn't this one's record. */
  const formId = computed(() => {
    const id = String(idParam.value ?? idParam.defaultValue ?? '')
    return (page.makers.get(id) ?? uid) === uid ? id : ownId
  })

  /** The page that opened this one keeps the record: it comes and goes as the parameter "formData". A link has no such page. */
  const isFrontend = Boolean((page.opener && page.query.formData !== undefined) || form.compAttr.useFrontendData)

  const entry = () => page.saasData[uid] as { value?: FormValue } | undefined
  const value = (): FormValue => entry()?.value ?? {}
  const set = (next: FormValue) => page.updateSaasData({ uid, data: { value: next } })
  /** Fields that have opened with what stood there before: what others compute as they open doesn't take its place. */
  let opened = new Set<string>()
  const holder: ValueHolder = {
    told: new Map(),
    isStored: (key) => opened.has(key) || page.isStoredRow,
    read: (key) => value()[key],
    write(key, data) {
      if (entry()?.value) value()[key] = data
      else set({ [key]: data })
    },
  }

  /** What is stored, by uid: only what differs from it is sent. */
  let known: Record<string, string> = {}
  let before: StoredRecord = {}
  const remember = (stored: FormValue) => {
    for (const [key, data] of Object.entries(stored)) known[key] = textOf(data)
  }
  const changedOf = (now: FormValue, uids?: string[]) =>
    Object.keys(now).filter((key) => textOf(now[key]) !== known[key] && (!uids || uids.includes(key)))

  /** Rejects when the record can't be read: an empty form would overwrite it. */
  async function readStored(): Promise<StoredRecord | undefined> {
    if (isFrontend) return readText<StoredRecord | null>(param('formData').value, null) ?? undefined
    if (!formId.value || page.appSubFormUid) return undefined
    const reply = await read(formId.value)
    if (isFailed(reply) || !isRecord(reply.data)) throw refusal(replyText(reply, page.pageId))
    return reply.data
  }
  function initFormValue(record?: StoredRecord): FormValue {
    before = record ?? {}
    const old = page.known.get(uid) ?? {}
    /** Starting values are for new records, and for what one that was begun on this page hasn't been given yet. */
    const isBegun = page.makers.has(formId.value)
    const isWhole = Boolean(record) && !isFrontend && !isBegun
    const stored = saasValue2formValue(record, form)
    for (const { uid: key } of uid2fieldCode(fieldsIn(form)))
      if (isWhole) stored[key] ??= null
      else if (isBegun && stored[key] === null && !(key in old)) delete stored[key]
    // What actions have already put where the record has nothing stays; not what an earlier reading had found there.
    const isGiven = ([key, data]: [string, unknown]) => (stored[key] ?? null) === null && textOf(data) !== old[key]
    set({ ...value(), ...stored, ...Object.fromEntries(Object.entries(value()).filter(isGiven)) })
    opened = new Set(isWhole ? fieldsIn(form).map(({ compAttr }) => compAttr.uid) : Object.keys(stored))
    known = {}
    remember(stored)
    page.known.set(uid, known)
    return stored
  }
  const read = (id: string) => getRecord(place(), id, form.compAttr.getByIdMode as object | undefined)

  /** Created in this form; the parameter learns it once the click is over, whose actions still mean a new record. */
  let createdId = ''
  let unanswered: LeftRecord['unanswered']

  async function create(uids?: string[]): Promise<PaasReply> {
    const now = JSON.parse(textOf(toRaw(value()))) as FormValue
    const own = Object.fromEntries(Object.entries(now).filter(([key]) => !uids || uids.includes(key)))
    unanswered ??= { record: { ...formValue2saasValue(own, form), requestId: randomId() }, value: own }
    const { record, value: sent } = unanswered
    try {
      const reply = await createRecord(place(), record)
      // An answer that says nothing may stand for a stored record: the same one is sent again.
      if (isDone(reply) || isFailed(reply)) unanswered = undefined
      if (!isDone(reply)) return reply
      createdId = String((isRecord(reply.data) ? reply.data.id : reply.data) ?? '')
      remember(sent)
      // What the member has changed since the answer got lost.
      return createdId && changedOf(now, uids).length ? await update(uids) : reply
    } catch (failure) {
      if (isRefused(failure)) unanswered = undefined
      throw failure
    }
  }
  async function update(uids?: string[]): Promise<PaasReply> {
    const now = JSON.parse(textOf(toRaw(value()))) as FormValue
    const changed = changedOf(now, uids)
    const reply = await updateRecord(
      place(),
      formId.value || createdId,
      formValue2saasValue(now, form, { uids: changed, before }),
    )
    if (isDone(reply)) remember(Object.fromEntries(changed.map((key) => [key, now[key]])))
    return reply
  }

  function settleId(): void {
    if (!createdId) return
    ownId = createdId
    page.makers.set(ownId, uid)
    idParam.value = ownId
    createdId = ''
  }

  return {
    formId,
    isFrontend,
    holder,
    entry,
    value,
    readStored,
    initFormValue,
    /** Stores the record, or those of its fields. Whoever has failed has told the member why. */
    async store(fieldCodes?: string[]): Promise<SaveResult> {
      const uids = fieldCodes && uid2fieldCode(fieldsIn(form)).filter(({ fieldCode }) => fieldCodes.includes(fieldCode))
      const keys = uids?.map((binding) => binding.uid)
      try {
        const res = await (formId.value || createdId ? update(keys) : create(keys))
        if (!isDone(res) && !isFailed(res)) tellFailure(res, page.pageId)
        return { success: isDone(res), res }
      } catch (failure) {
        console.warn('record of a form', failure)
        return { success: false }
      }
    },
    /** From now on the page means the record that was created. */
    settleId,
    leave: (): LeftRecord => ({
      value: value(),
      known,
      id: formId.value || createdId,
      changing: [...page.changing].map((change) => change.uid),
      unanswered,
    }),
    /** What the member had typed when the sign-in ended stands there again, in the same record; all else is as it is stored now. */
    async takeBack(left: LeftRecord): Promise<void> {
      if (formId.value && left.id && left.id !== formId.value) return
      let stored = left.known
      if (!formId.value && left.id) {
        const reply = await read(left.id).catch(() => undefined)
        // A record that is gone is a new one.
        if (!reply || isUnknown(reply) || isRecord(reply.data)) {
          createdId = left.id
          settleId()
          page.known.set(uid, (known = left.known))
        }
        // Without an answer it goes on as it was left.
        if (isRecord(reply?.data)) initFormValue(reply.data)
        else stored = {}
      }
      unanswered = left.unanswered
      const typed = Object.entries(left.value).filter(([key, data]) => textOf(data) !== stored[key])
      for (const [key] of typed) opened.add(key)
      for (const key of left.changing ?? []) opened.delete(key)
      set({ ...value(), ...Object.fromEntries(typed) })
    },
    /** Hands the record to the page that has opened this one. */
    setReturnData(): void {
      if (isFrontend) param('formData').value = textOf(formValue2saasValue(value(), form, { before }))
    },
  }
}
