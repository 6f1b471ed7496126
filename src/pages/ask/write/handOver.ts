import { memberId } from '@/common/identity/memberId'
import { useAskStore } from '@/common/stores/ask/ask.store'
import type { ArticleDraft } from '@/contracts/ask'
import { keepWithPage, keptWithPage } from '../shared/pageMemory'

interface HandedOver {
  article: ArticleDraft
  owner: string
}
const KEY = 'handedOver'

/** What the page before has handed over to be shared: out of the store, where the next share would find it, to where only this page does. */
export function takeOver(): ArticleDraft {
  const ask = useAskStore()
  const owner = memberId()
  const article = ask.articleItem
  ask.SET_ARTICLE_ITEM({})
  if (article.shareObjectId) keepWithPage(KEY, { article, owner } satisfies HandedOver)
  const kept = keptWithPage<HandedOver>(KEY)
  return kept?.owner === owner ? kept.article : {}
}
export const forgetHandedOver = (): void => keepWithPage(KEY, undefined)
