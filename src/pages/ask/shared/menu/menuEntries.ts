import { REPLY, SHARE, type EntryType } from '../posts.types'

export type MenuEntry = 'essence' | 'report' | 'top' | 'close' | 'activate' | 'delete' | 'edit'
export interface MenuFacts {
  /** Where the menu opens: in a feed, on a topic, on the page of the post or on that of a reply, or among the member's own. */
  place: 'feed' | 'topic' | 'post' | 'reply' | 'mine'
  kind: EntryType
  isSelf: boolean
  /** The member looks after one of the post's topics. */
  isManager: boolean
  isClosed: boolean
  /** Replies to the post. */
  discussNum: number
}

/** What the member may do with a post or reply, in the order of the menu. */
export function entriesFor({ place, kind, isSelf, isManager, isClosed, discussNum }: MenuFacts): MenuEntry[] {
  const isReply = kind === REPLY
  const isTheirs = isSelf || isManager
  const offered: Record<MenuEntry, boolean> = {
    top: place === 'post' && isReply && isManager,
    essence: isManager && (place === 'post' || (place === 'topic' && !isReply)),
    report: !isSelf,
    close: !isReply && isTheirs && !isClosed,
    activate: !isReply && (isManager || (place === 'mine' && isSelf)) && isClosed,
    edit:
      place === 'topic'
        ? !isReply && kind !== SHARE && isTheirs
        : isSelf && (place === 'feed' || place === 'mine' || !isReply),
    // In a feed nobody sees what would go with the post.
    delete: isTheirs && (place !== 'feed' || isReply || discussNum <= 0),
  }
  return (Object.keys(offered) as MenuEntry[]).filter((entry) => offered[entry])
}
