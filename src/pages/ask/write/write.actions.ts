import type { Actions } from '@/common/dispatch'
import { useAskStore } from '@/common/stores/ask/ask.store'
import { addTag } from '../shared/posts.api'

export const SET_ARTICLE_ITEM: Actions['SET_ARTICLE_ITEM'] = async (article) => {
  useAskStore().SET_ARTICLE_ITEM(article)
}

/** A topic of the member's own: it joins those that are chosen. */
export const addArticleTag: Actions['addArticleTag'] = async (tag) => {
  const made = await addTag(tag)
  useAskStore().SET_TABEL_ITEMS(made)
  return made
}
