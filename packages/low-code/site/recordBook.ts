import { makeId, type Company } from '~/local/site/types'

export interface StoredRecord {
  id: string
  memberId: string
  requestId?: string
  [field: string]: unknown
}

/** Records of the company's data objects, by "application/object". Tests read them with `site.state('lowCodeRecords', makeRecords)`. */
export function makeRecords(_company: Company) {
  const objects: Record<string, StoredRecord[]> = {}
  let count = 0
  const of = (object: string) => (objects[object] ??= [])
  return {
    of,
    get: (object: string, id: string) => of(object).find((record) => record.id === id),
    /** Sent again under the same mark, a record is stored once. */
    create(object: string, memberId: string, fields: { requestId?: string; [field: string]: unknown }): StoredRecord {
      const { requestId } = fields
      const known = requestId && of(object).find((record) => record.requestId === requestId)
      if (known) return known
      const record = { ...fields, id: makeId('lowCodeRecord', count++), memberId }
      of(object).push(record)
      return record
    },
  }
}
