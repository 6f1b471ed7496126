/*
 * Reports the view of a knowledge item, then opens its detail page or answers with a toast for the
 * one type that is not opened.
 */
import { toast } from '@/common/feedback/feedback'
import { t } from '@/common/i18n/i18n'
import { openPage } from '@/common/navigation/navigation'
import { basePointNetRequest } from '@/common/reports/reports'
import type { KnowledgeInfo } from '@/contracts/knowledge'
import { ONLY_COMPUTERS } from './kinds'
import type { RowPlace } from './knowledge.store'

/** Opens an item from a list. `place`: where its row stands, if that shall count along. */
export async function openKnowledge(
  { id, type, resourceType }: Pick<KnowledgeInfo, 'id' | 'type' | 'resourceType'>,
  { key, index }: RowPlace = {},
): Promise<void> {
  // Not awaited, so the page does not wait for the report; it stands before the type check, so a
  // tap that ends in the toast is reported too.
  void basePointNetRequest({ action_type: 'view', business_type: 'knowledge', itemid: id })
  if (type === ONLY_COMPUTERS) return toast(`${t('mrl.250514382671450112')}${t('mrl.exclamation')}`)
  await openPage({ name: 'knowledge-detail-index', params: { id, resourceType }, query: { key, index } })
}
