/*
 * Turns the ids that a field stores into records. The target's kind picks the service, which gets
 * the ids in one call, joined by commas; its answers are then matched back to the ids asked for.
 * An id without an answer is left out of the result, so callers must expect gaps.
 */
import { beforeScope, idsOfFile } from '@/bridge/files/fileFacts'
import { dispatch } from '@/common/dispatch'
import type { LowCodePage } from '../page'
import type { Reference } from './memberRecords'
import { toOrganizationRecord, toPersonnelRecord } from './memberRecords'
import { findMembersByIds, findOrganizationsByIds } from './organizations.api'
import { findRecordsByIds } from './records.api'
import type { ModalTableConfig, Template } from './selector.types'

/** What the references of a field point at. */
export interface Target {
  dataType?: string
  template?: Template
  modalTableConfig?: ModalTableConfig
}

async function find({ dataType, template, modalTableConfig }: Target, ids: string, page: LowCodePage) {
  if (dataType === 'PICTURE') {
    const entries = await dispatch('getFilePreviewList', ids, page.pageId)
    // One source can carry several ids, so it is repeated under each and can be found by any of
    // them.
    return entries.flatMap(({ source }) => idsOfFile(source).map((id) => ({ ...source, id })))
  }
  if (dataType === 'FILE') return (await dispatch('findFileByIds', { ids })).data
  if (template === 'MEMBER') return (await findMembersByIds(ids, page.pageId)).map(toPersonnelRecord)
  if (template === 'ORG') return (await findOrganizationsByIds(ids, page.pageId)).map(toOrganizationRecord)
  return modalTableConfig ? findRecordsByIds(modalTableConfig, ids, page) : []
}

/** Records by id. Ids with a scope ("88_1") are asked with it, answered without it, and known with it. */
export async function findReferences(
  target: Target,
  ids: readonly string[],
  page: LowCodePage,
): Promise<Record<string, Reference>> {
  const wanted = [...new Set(ids)].filter(Boolean)
  if (!wanted.length) return {}
  const records = await find(target, wanted.join(','), page)
  const known: Record<string, Reference> = {}
  for (const id of wanted) {
    // Answers may hold numbers, hence String. An exact match wins over one without the scope.
    const record =
      records.find((one) => String(one?.id) === id) ?? records.find((one) => String(one?.id) === beforeScope(id))
    // The asked id goes last, so that it replaces the record's own.
    if (record) known[id] = { ...record, id }
  }
  return known
}
