import { randomId } from '@/common/randomId'
import { isRefused } from '@/common/request/failure'
import type { PaasReply, PageComponent } from '@/contracts/lowCode'
import { usePage } from '../page'
import { isFailed, isUnknown } from '../request/failures'
import { isEmptyValue, isRecord } from '../values/paths'
import { createRecord, getRecord, updateRecord, type RecordPlace } from './record.api'
import type { useRecordId } from './recordId'
import { formValue2saasValue, type FormValue } from './records'
import type { useStoredRecord } from './storedRecord'

/** As the services say that a record is stored; one that says nothing has stored none for sure. */
export const isDone = ({ code }: PaasReply): boolean => code !== undefined && code !== null && Number(code) === 0

/** Of the record that was created. */
export const idIn = ({ data }: PaasReply): string => String((isRecord(data) ? data.id : data) ?? '')

/** Reads a form's record, and sends what isn't stored of it; a new one is created once. */
export function useRecordService(
  form: PageComponent,
  id: ReturnType<typeof useRecordId>,
  stored: ReturnType<typeof useStoredRecord>,
) {
  const { appCode, pageId: outerPageId } = usePage()
  const { dataObjectCode, getByIdMode } = form.compAttr
  const place: RecordPlace = { appCode, dataObjectCode: String(dataObjectCode ?? ''), outerPageId }
  /** What of them the record that the page means lacks, as the form has it and as the service takes it. */
  function unsent(values: FormValue) {
    const { read } = id.own()
    const changed = stored.missing(values)
    return { changed, record: formValue2saasValue(changed, form, read) }
  }

  const service = {
    read: (recordId: string) => getRecord(place, recordId, getByIdMode as object | undefined),
    isSent: (values: FormValue) => Boolean(id.get()) && isEmptyValue(unsent(values).record),
    send: (values: FormValue): Promise<PaasReply> => (id.get() ? update(values) : create(values)),
  }
  async function update(values: FormValue, recordId = id.get()): Promise<PaasReply> {
    const { changed, record } = unsent(values)
    const reply = await updateRecord(place, recordId, record)
    if (isDone(reply)) stored.add(changed)
    return reply
  }
  async function create(values: FormValue): Promise<PaasReply> {
    const own = id.own()
    /** What was refused isn't stored. What was sent before it may be: the next one still bears its mark. */
    const isFirst = !own.requestId
    // What was read belongs to another one.
    own.read = {}
    if (isFirst) stored.set(values)
    else stored.narrow(values)
    const requestId = (own.requestId ??= randomId())
    try {
      // As it stands now: the service may have broken down over what was sent before.
      const reply = await createRecord(place, { ...formValue2saasValue(values, form), requestId })
      // An answer that says nothing may stand for a stored record, too.
      if (isFailed(reply) && !isUnknown(reply) && isFirst) own.requestId = undefined
      if (!isDone(reply)) return reply
      // What the member has changed since the answer got lost.
      const made = idIn(reply)
      if (!isFirst && made && !isEmptyValue(unsent(values).record)) {
        const changed = await update(values, made)
        if (!isDone(changed)) return changed
      }
      own.requestId = undefined
      return reply
    } catch (failure) {
      if (isRefused(failure) && isFirst) own.requestId = undefined
      throw failure
    }
  }
  return service
}
