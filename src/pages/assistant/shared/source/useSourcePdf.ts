import { onScopeDispose } from 'vue'
import { useAnswer } from '@/common/answer/useAnswer'
import { useHeldPdfStore } from '@/components/study/pdf/heldPdf.store'
import { loadPdfText } from './pdfText.api'

/** Hands a stored PDF to the viewer, and takes it back on leaving: another viewer without an address would show it. */
export function useSourcePdf(id: () => string | undefined, name: () => string | undefined = () => undefined) {
  const store = useHeldPdfStore()
  let isGone = false
  onScopeDispose(() => {
    isGone = true
    store.SET_PDFBASE64_STR('')
  })
  return useAnswer(
    async () => {
      const own = id()
      if (!own) return false
      const text = await loadPdfText(own, name())
      if (!isGone && own === id()) store.SET_PDFBASE64_STR(text)
      return true
    },
    { about: id, isEmpty: (isThere) => !isThere },
  )
}
