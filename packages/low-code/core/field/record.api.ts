import { idPath } from '@/common/api/paths'
import type { PaasReply } from '@/contracts/lowCode'
import { getInterfaceUrl } from '../request/interface.api'
import { askReply } from '../request/paas.api'
import type { StoredRecord } from './records'

/** Whose records a form edits. */
export interface RecordPlace {
  appCode: string
  dataObjectCode: string
  outerPageId: string
}

/** The service spells its newest version so. */
const VERSION = 'lastest'
function addressOf({ appCode, dataObjectCode }: RecordPlace, ...more: string[]) {
  const { url, baseUrl } = getInterfaceUrl({
    reqUri: idPath(...more, appCode, dataObjectCode),
    version: VERSION,
  })
  return { url, baseURL: baseUrl }
}

/** `getByIdMode`: what is asked for beside the fields of the record itself. It rejects without an answer. */
export function getRecord(place: RecordPlace, id: string, getByIdMode?: object): Promise<PaasReply<StoredRecord>> {
  const { url, baseURL } = getByIdMode ? addressOf(place, 'model') : addressOf(place)
  const address = { url: `${url}/${idPath(id)}`, baseURL, outerPageId: place.outerPageId, noPopupMessage: true }
  return askReply(getByIdMode ? { ...address, method: 'POST', body: { ...getByIdMode, id } } : address)
}

export const updateRecord = (place: RecordPlace, id: string, changed: StoredRecord): Promise<PaasReply> =>
  askReply({ ...addressOf(place), method: 'PUT', body: { ...changed, id }, outerPageId: place.outerPageId })

/** `requestId` marks the record: sent again under the same mark, it is stored once. */
export const createRecord = (
  place: RecordPlace,
  record: StoredRecord & { requestId: string },
): Promise<PaasReply<string | { id?: string }>> =>
  askReply({ ...addressOf(place), method: 'POST', body: record, outerPageId: place.outerPageId })
