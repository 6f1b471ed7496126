import { storeOf, type Store } from '~/local/site/store'
import { makeId, type GuestCall } from '~/local/site/types'

export const lockedFileId = (n: number): string => makeId('locked article file', n)

/** The files of articles that have to be subscribed are copies: their ids can be kept from whoever may not read them. */
export function fileStoreOf(call: Pick<GuestCall, 'state'>): Store {
  const store = storeOf(call)
  call.state('locked article files', ({ files }) =>
    [files.pdf, files.video, files.book].forEach((file, n) =>
      store.records.set(lockedFileId(n), { ...file, id: lockedFileId(n) }),
    ),
  )
  return store
}
