import { defineStore } from 'pinia'
import '@/common/stores/pinia'

/** `pdfbase64Str`: a document that a page hands over as base64 text; a viewer without an address shows it. */
export const useHeldPdfStore = defineStore('heldPdf', {
  state: () => ({
    pdfbase64Str: '',
    /** The first document read page by page says how to turn them. */
    isHideModeTip: true,
  }),
  actions: {
    SET_ISHIDEMODETIP(isShown: boolean) {
      this.isHideModeTip = isShown
    },
    SET_PDFBASE64_STR(text: string) {
      this.pdfbase64Str = text
    },
  },
})
