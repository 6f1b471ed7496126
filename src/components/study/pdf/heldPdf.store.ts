import { defineStore } from 'pinia'
import '@/common/stores/pinia'

/** A document that a page hands over as base64 text; a viewer without an address shows it. */
export const useHeldPdfStore = defineStore('heldPdf', {
  state: () => ({ pdfbase64Str: '' }),
  actions: {
    SET_PDFBASE64_STR(text: string) { this.pdfbase64Str = text },
  },
})
