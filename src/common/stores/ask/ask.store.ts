import { defineStore } from 'pinia'
import type { ArticleDraft, PostTag } from '@/contracts/ask'

/**
 * What the pages of the community hand to each other, and to the article editor and the experts' pages:
 * the post that is being written and the tags that are being chosen.
 */
export const useAskStore = defineStore('ask', {
  state: () => ({
    /** The post that the write page begins with. */
    articleItem: {} as ArticleDraft,
    /** The chosen tags, in order. */
    tabelItems: [] as PostTag[],
    /** The tags under which an expert answers. */
    selectTags: [] as PostTag[],
  }),
  getters: {
    tabelItemsSet: (state) => new Set(state.tabelItems),
  },
  actions: {
    /** Replaces the whole record: nothing of an earlier post is left in it. */
    SET_ARTICLE_ITEM(article: ArticleDraft) {
      this.articleItem = { ...article }
    },
    SET_TABEL_ITEMS(tag: PostTag) {
      if (!this.tabelItems.some(({ id }) => id === tag.id)) this.tabelItems.push(tag)
    },
    DELETE_TABEL_ITMES(tag: Pick<PostTag, 'id'>) {
      this.tabelItems = this.tabelItems.filter(({ id }) => id !== tag.id)
    },
    CLEAR_TABEL_ITEMS() {
      this.tabelItems = []
    },
    ADD_EXPERT_TAG(tag: PostTag) {
      if (!this.selectTags.some(({ id }) => id === tag.id)) this.selectTags.push(tag)
    },
    DEL_EXPERT_TAG(tag: Pick<PostTag, 'id'>) {
      this.selectTags = this.selectTags.filter(({ id }) => id !== tag.id)
    },
  },
})
