/*
 * Opens one chosen item in three steps: the guest check may end the call, then a view may be
 * reported, then the item's kind decides the page and its parameters. The item passed in is
 * changed on the way, because its counters go up before the page opens.
 */
import type { DetailKind } from '@/common/guests/guests'
import { openThing, type ThingKind } from '@/common/navigation/openThing'
import type { SaasData } from '../../base/saasData'
import type { CustomContentItem } from './customContent.types'

/** Details that a tenant may open to guests. */
const GUEST_KINDS: Record<number, DetailKind> = { 9: 1, 10: 2, 1: 3, 8: 3 }

/** As this block's settings number them. */
const KINDS: Partial<Record<number, ThingKind>> = {
  1: 'class',
  2: 'live',
  3: 'exam',
  4: 'survey',
  6: 'activity',
  7: 'live',
  8: 'class',
  9: 'course',
  10: 'subject',
  13: 'competition',
}

/**
 * Subjects whose subjectType is 3, as number or text, open as activities and return before visits
 * is raised, so that check must stay above the counting. A dataType without a kind, such as 5,
 * gives undefined, which the caller turns into a log line.
 */
function open(item: CustomContentItem, home: { id: string; branchId: string }): Promise<unknown> | undefined {
  const { dataId, dataType, subjectType, url, dataName: name } = item
  const kind = KINDS[dataType]
  if (kind === 'live' || kind === 'survey') item.viewNumber = (item.viewNumber ?? 0) + 1
  if (kind === 'subject' && Number(subjectType) === 3) return openThing('activity', dataId, { url, name })
  if (kind === 'course' || kind === 'subject') item.visits = (item.visits ?? 0) + 1
  if (kind === 'course') return openThing(kind, dataId, { entrance: 4, homeConfigId: home.id })
  if (kind === 'live') return openThing(kind, dataId, { newliveType: dataType, branchId: home.branchId })
  if (kind === 'class' || kind === 'survey') return openThing(kind, dataId, { branchId: home.branchId })
  return kind && openThing(kind, dataId, { homeConfigId: kind === 'subject' ? home.id : home.branchId })
}

export async function openCustomContent(item: CustomContentItem, saasData: SaasData): Promise<void> {
  // A truthy answer ends everything here: no view is reported and no counter moves.
  if (saasData.browseDetailApp(GUEST_KINDS[item.dataType])) return
  if (!saasData.ifEnablePage())
    saasData.basePointNetRequest({ action_type: 'view', business_type: 'subject', itemid: item.dataId })
  const { id } = saasData.branch
  await (open(item, { id, branchId: saasData.branchMark ? id : '' }) ?? console.info('not thing to do'))
}
