import type { PDFDocumentProxy } from 'pdfjs-dist'
import { onBeforeUnmount, ref, shallowRef, watch, type Ref, type ShallowRef } from 'vue'
import { openPdf, type PdfSource } from './openPdf'

interface OpenPdf {
  pdf: ShallowRef<PDFDocumentProxy | undefined>
  percent: Ref<number>
  face: Ref<'loading' | 'loadError' | 'content'>
  load: () => Promise<void>
}

/** The document of a viewer, opened anew when the source changes, and closed with the viewer. */
export function usePdf(source: () => PdfSource): OpenPdf {
  const pdf = shallowRef<PDFDocumentProxy>()
  const percent = ref(0)
  const face = ref<'loading' | 'loadError' | 'content'>('loading')
  let latest = 0
  function close(): void {
    void pdf.value?.destroy()
    pdf.value = undefined
  }

  async function load() {
    const own = ++latest
    close()
    face.value = 'loading'
    percent.value = 0
    try {
      const opened = await openPdf(source(), (loaded) => (percent.value = loaded))
      if (own !== latest) return void opened.destroy()
      pdf.value = opened
      face.value = 'content'
    } catch (error) {
      if (own !== latest) return
      console.warn('document', error)
      face.value = 'loadError'
    }
  }
  watch(() => source().pdfurl, load, { immediate: true })
  onBeforeUnmount(() => {
    latest++
    close()
  })
  return { pdf, percent, face, load }
}
