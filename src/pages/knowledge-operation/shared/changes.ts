import { bus } from '@/common/bus'
import type { Article, JoinStatus } from './knowledge.types'

declare module '@/common/bus' {
  interface BusEvents {
    articleChanged: [id: string, change: Partial<Article>]
    sharerFollowed: [id: string, isFollowed: boolean]
    communityJoined: [id: string, joinStatus: JoinStatus]
    columnSubscribed: [id: string]
    /** Into communities. */
    articleShared: [id: string]
  }
}
/** What is done on one page shows wherever the same thing stands; what isn't told stays there as it was. */
export const tellArticleChange = (id: string, change: Partial<Article>): void =>
  bus.emit('articleChanged', id, Object.fromEntries(Object.entries(change).filter(([, value]) => value !== undefined)))

interface Row {
  id: string
  renderType?: string
  shareId?: string
  isAttention?: number | boolean
  attentionNum?: number
  joinStatus?: JoinStatus
}
/** Keeps the rows of a list in step: articles, sharers and communities, known by their ids. */
export function useKnownRows(rows: () => readonly object[]): void {
  const all = () => rows() as readonly Row[]
  bus.on('articleChanged', (id, change) => all().forEach((row) => void (row.id === id && Object.assign(row, change))))
  bus.on('sharerFollowed', (id, isFollowed) =>
    all().forEach((row) => {
      if (row.id !== id && row.shareId !== id) return
      if (row.id === id && row.attentionNum !== undefined && Boolean(row.isAttention) !== isFollowed)
        row.attentionNum = Math.max(0, row.attentionNum + (isFollowed ? 1 : -1))
      row.isAttention = isFollowed ? 1 : 0
    }),
  )
  bus.on('communityJoined', (id, joinStatus) =>
    all().forEach((row) => void (row.id === id && 'joinStatus' in row && Object.assign(row, { joinStatus }))),
  )
}
