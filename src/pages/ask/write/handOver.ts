import { memberId } from '@/common/identity/memberId'
import { keepStored, readStored } from '@/common/stored'
import { useAskStore } from '@/common/stores/ask/ask.store'
import type { ArticleDraft, PostTag } from '@/contracts/ask'

interface HandedOver {
  article: ArticleDraft
  tags: PostTag[]
}
const KEY = 'askHandedOver'
const EMPTY: HandedOver = { article: {}, tags: [] }

/**
 * What the page before has handed over to be changed or shared. It is taken out of the store, where the next post would
 * find it and overwrite another one; the session keeps it for a page that is loaded anew.
 */
export function takeOver(): HandedOver {
  const ask = useAskStore()
  const owner = memberId()
  const given = { article: ask.articleItem, tags: ask.tabelItems }
  ask.SET_ARTICLE_ITEM({})
  if (given.article.id || given.article.shareObjectId) {
    keepStored(KEY, { ...given, owner }, sessionStorage)
    return given
  }
  const kept = readStored<Partial<HandedOver & { owner: string }>>(KEY, {}, sessionStorage)
  return kept.owner === owner ? { ...EMPTY, ...kept } : EMPTY
}
export const forgetHandedOver = (): void => sessionStorage.removeItem(KEY)
