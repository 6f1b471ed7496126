/*
 * Ties each kind of collected thing to its tab and to the way it is opened. A tab's `open` takes
 * the whole record, because some kinds need more than `businessId`: live ones pass on their
 * `businessType`, and knowledge its `resourceType`.
 */
import { showFailure } from '@/common/feedback/feedback'
import { appKnowledgeCaseUrl } from '@/common/guests/tenantPages'
import { openPage } from '@/common/navigation/navigation'
import { openThing } from '@/common/navigation/openThing'
import { readStored } from '@/common/stored'
import type { CollectionRecord } from './collections.api'

/**
 * The branch comes from the stored `pageIndex`. If nothing is stored, or the branch is empty,
 * `homeConfigId` is undefined and the page opens without one.
 */
async function goKnowledge({ businessId: id, resourceType }: CollectionRecord): Promise<void> {
  const home = readStored<{ params?: { branchId?: string } }>('pageIndex', {})
  await openPage({
    name: 'knowledge-detail-index',
    params: { id, resourceType },
    query: { homeConfigId: home.params?.branchId || undefined },
  })
}

export interface CollectionTab {
  title: string
  businessType: number
  icon: string
  tile: 1 | 2 | 3 | 4 | 5
  open: (item: CollectionRecord) => Promise<unknown>
}
/** What can be collected, in the order of the tabs. */
export const tabs: readonly CollectionTab[] = [
  {
    title: 'mrl.105055',
    businessType: 1,
    icon: 'course',
    tile: 1,
    open: ({ businessId }) => openThing('course', businessId, { entrance: 15 }),
  },
  {
    title: 'mrl.105075',
    businessType: 2,
    icon: 'subject',
    tile: 2,
    open: ({ businessId }) => openThing('subject', businessId),
  },
  {
    title: 'mrl.105059',
    businessType: 5,
    icon: 'live',
    tile: 5,
    open: ({ businessId, businessType }) => openThing('live', businessId, { newliveType: businessType }),
  },
  {
    title: 'mrl.105100',
    businessType: 7,
    icon: 'knowledge',
    tile: 3,
    // A failure is shown here, so the caller's promise still resolves; the other tabs hand their
    // promise back as it is.
    open: (item) => goKnowledge(item).catch(showFailure),
  },
  {
    title: 'mrl.477967888544829440',
    businessType: 9,
    icon: 'file',
    tile: 4,
    // The id travels in the query as `formId`, not as a route param.
    open: ({ businessId }) => openPage({ path: appKnowledgeCaseUrl, query: { formId: businessId } }),
  },
]
