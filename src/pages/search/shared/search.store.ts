import { defineStore } from 'pinia'
import type { Actions } from '@/common/dispatch'
import { useHomeStore } from '@/common/stores/home/home.store'
import type { PostTag } from '@/contracts/ask'

export const useSearchStore = defineStore('search', {
  state: () => ({
    /** What was searched before stands in place of results. */
    historyShown: true,
    /** By the type that the search was opened for: one type's topics are no other's. */
    searchHotTopicDatas: {} as Record<string, PostTag[] | undefined>,
  }),
})

export const emptySearchDatas: Actions['emptySearchDatas'] = async () => {
  Object.assign(useHomeStore(), { homeCourseList: [], homeKnowledgeList: [], searchCourseListSelectIndex: -1 })
}
export const searchSetHistoryShow: Actions['searchSetHistoryShow'] = async (shown) => {
  useSearchStore().historyShown = shown
}
