import { bus } from '@/common/bus'
import { useFollowedRows } from '@/components/social/useFollowedRows'
import type { CommunityFeedItem, CommunityQuestion, CommunityReply } from '../posts.types'

/** What can change on a post or reply while it stands on other pages as well. */
export type PostChange = Partial<CommunityQuestion & CommunityReply>
declare module '@/common/bus' {
  interface BusEvents {
    postChanged: [id: string, change: PostChange]
    postGone: [id: string]
  }
}
export const tellPostChange = (id: string, change: PostChange): void => bus.emit('postChanged', id, change)
export const tellPostGone = (id: string): void => bus.emit('postGone', id)

type Said = CommunityQuestion | CommunityReply
type Row = CommunityFeedItem | Said
const isEntry = (row: Row): row is CommunityFeedItem => 'businessId' in row
const saidIn = (row: Row): Said[] => (isEntry(row) ? [row.question, row.discuss].flatMap((said) => said ?? []) : [row])

/**
 * Keeps a list in step with what is done on other pages. A post is known by its id, never by its place: it may stand
 * elsewhere by now, or not at all.
 */
export function useKnownPosts<T extends Row>(rows: () => readonly T[], remove?: (row: T) => void): void {
  bus.on('postChanged', (id, change) => {
    for (const row of rows()) {
      for (const said of saidIn(row)) if (said.id === id) Object.assign(said, change)
      if (!isEntry(row) || row.businessId !== id) continue
      if (change.praise) row.praise = change.praise
      if (change.attention) row.attention = change.attention
    }
  })
  // With a post its replies are gone.
  bus.on('postGone', (id) =>
    [...rows()].filter((row) => saidIn(row).some((said) => said.id === id)).forEach((row) => remove?.(row)),
  )
  useFollowedRows<Row>(rows, undefined, (row) => (isEntry(row) ? row.businessId : row.id))
}
