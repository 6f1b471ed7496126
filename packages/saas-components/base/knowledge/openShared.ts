/*
 * Opens articles, communities and sharers by their ids. While `isGuarded` is on, `browseDetailApp`
 * is asked first and a true answer ends the tap; when it is off, that check isn't even called.
 */
import { browseDetailApp } from '@/common/guests/guests'
import { openPage } from '@/common/navigation/navigation'
import { openThing } from '@/common/navigation/openThing'
import { quietly } from '@/common/quietly'
import { shareContentBrowseCountApi } from '../../api/knowledgeOperationHome.api'

/** What the knowledge area's entries open. `isGuarded`: guests are asked to sign in first. */
export const openShared = {
  async article(id: string, isGuarded = true): Promise<void> {
    if (isGuarded && browseDetailApp()) return
    // Not awaited: the article opens without waiting for its read to be counted. It comes after
    // the guard, so a stopped guest counts as no reader.
    quietly('read', shareContentBrowseCountApi({ businessId: id }))
    await openThing('article', id)
  },
  circle: async (id: string, isGuarded = true) => {
    if (!isGuarded || !browseDetailApp()) await openPage({ name: 'knowledge-community-home', params: { id } })
  },
  enjoy: async (id: string, isGuarded = true) => {
    if (!isGuarded || !browseDetailApp()) await openPage({ name: 'sharer-detail', query: { id } })
  },
}
