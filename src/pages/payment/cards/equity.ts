/*
 * Loads and opens what a membership card gives access to: courses, subjects and classes. A page
 * takes two requests, one for the ids and one for the records behind them, which toItem brings
 * into one shape for the rows. openEquity then counts the visit, reports it and goes to the page
 * for that kind.
 */
import { courseFindById, getTrainClassIds, type SourceRecord } from '@/common/api/course.api'
import type { ListPage } from '@/common/format/paging'
import { openThing } from '@/common/navigation/openThing'
import { basePointNetRequest } from '@/common/reports/reports'
import { getEquityList } from '../shared/payment.api'

export const [COURSE, SUBJECT, CLASS] = [1, 2, 3] as const
export type EquityKind = typeof COURSE | typeof SUBJECT | typeof CLASS
export const EQUITY_KINDS: EquityKind[] = [COURSE, SUBJECT, CLASS]
export const kindNames: Record<EquityKind, string> = { 1: 'mrl.105055', 2: 'mrl.105075', 3: 'mrl.105076' }

export interface EquityItem {
  id: string
  kind: EquityKind
  name: string
  cover?: string
  visits: number
  /** 3: on another site. */
  subjectType?: number
  url?: string
  disabled?: boolean
}

/**
 * The named fields stand after the spread, so they win over fields of the same name in the record.
 * A record without name takes className, and without either an empty string.
 */
const toItem = (kind: EquityKind, record: SourceRecord): EquityItem => ({
  ...record,
  kind,
  name: String(record.name ?? record.className ?? ''),
  cover: (record.coverPath ?? record.cover) as string | undefined,
  visits: Number(record.visits ?? 0),
})

/** One page of what a card opens, with the records that its rows show. */
export async function loadEquity(
  id: string,
  kind: EquityKind,
  query: { page: number; pageSize: number },
): Promise<ListPage<EquityItem>> {
  const { items, recordCount } = await getEquityList({ ...query, id, itemType: kind })
  // With no ids there is nothing to look up, so the second request is skipped.
  if (!items?.length) return { items: [], recordCount: recordCount ?? 0 }
  const find = kind === CLASS ? getTrainClassIds : courseFindById
  // Rows follow the order of this answer, while recordCount comes from the first one.
  const records = await find({ ids: items.map(({ businessId }) => businessId).join() })
  return { items: records.map((record) => toItem(kind, record)), recordCount }
}

const OUTSIDE = 3
export function openEquity(item: EquityItem): void {
  const { id, kind, name, url, subjectType } = item
  // Changes the row's own object, so the caller's item holds the new count without loading again.
  item.visits++
  void basePointNetRequest({ action_type: 'view', business_type: 'subject', itemid: id })
  if (kind === CLASS) void openThing('class', id)
  else if (kind === COURSE) void openThing('course', id)
  else if (subjectType === OUTSIDE) void openThing('activity', id, { url, name })
  else void openThing('subject', id)
}
