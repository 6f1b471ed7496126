import { memberId } from '@/common/identity/memberId'
import { useAskStore } from '@/common/stores/ask/ask.store'
import type { ArticleDraft } from '@/contracts/ask'
import { keepWithPage, keptWithPage } from '../shared/pageMemory'

interface HandedOver {
  article: ArticleDraft
  owner: string
}
const KEY = 'handedOver'

/**
 * What the page before has handed over to be changed or shared. It is taken out of the store, where the next post would
 * find it and overwrite another one; the page itself finds it again. Of what stands already the id is enough: lists may
 * hold an old text.
 */
export function takeOver(): ArticleDraft {
  const ask = useAskStore()
  const owner = memberId()
  const { id, questionId, ...share } = ask.articleItem
  ask.SET_ARTICLE_ITEM({})
  if (id || share.shareObjectId)
    keepWithPage(KEY, { article: id ? { id, questionId } : share, owner } satisfies HandedOver)
  const kept = keptWithPage<HandedOver>(KEY)
  return kept?.owner === owner ? kept.article : {}
}
export const forgetHandedOver = (): void => keepWithPage(KEY, undefined)
