import { defineStore } from 'pinia'
import '@/common/stores/pinia'

type Fields = Record<string, unknown>

/** What a page takes and gives while it is designed, and what stands in the panel beside it. */
export const usePageData = defineStore('designerPageData', {
  state: () => ({ pageData: { inputData: {} as Fields, outputData: {} as Fields }, layoutAttrRightData: {} as Fields }),
  actions: {
    changePageData({ type = 'outputData', data }: { type?: 'inputData' | 'outputData'; data: Fields }) {
      this.pageData[type] = data
    },
    changeLayoutAttrRightData(data: Fields) {
      this.layoutAttrRightData = data
    },
  },
})
