/*
 * Keeps one open document along with what the viewer shows: progress, a password question, an
 * error or the content. Every load takes a new number from `latest`, and whatever returns under an
 * older number is dropped, so a slow earlier document can't replace a later one. `load` is also
 * handed out, to try the same source again.
 */
import type { PDFDocumentProxy } from 'pdfjs-dist'
import { onBeforeUnmount, ref, shallowRef, watch, type Ref, type ShallowRef } from 'vue'
import { openPdf, type PdfSource } from './openPdf'

type PdfFace = 'loading' | 'locked' | 'loadError' | 'content'
interface OpenPdf {
  pdf: ShallowRef<PDFDocumentProxy | undefined>
  percent: Ref<number>
  face: Ref<PdfFace>
  /** With the face "locked". */
  lock: ShallowRef<{ isWrong: boolean; unlock: (password: string) => void } | undefined>
  load: () => Promise<void>
}

/** The document of a viewer, opened anew when the source changes, and closed with the viewer. */
export function usePdf(source: () => PdfSource): OpenPdf {
  const pdf = shallowRef<PDFDocumentProxy>()
  const percent = ref(0)
  const face = ref<PdfFace>('loading')
  const lock: OpenPdf['lock'] = shallowRef()
  let latest = 0
  function close(): void {
    // The proxy holds worker resources until it is destroyed; dropping the reference isn't enough.
    void pdf.value?.destroy()
    pdf.value = undefined
  }

  async function load() {
    const own = ++latest
    close()
    face.value = 'loading'
    percent.value = 0
    try {
      const opened = await openPdf(source(), {
        onProgress: (loaded) => (percent.value = loaded),
        askPassword(isWrong, unlock) {
          if (own !== latest) return
          face.value = 'locked'
          lock.value = {
            isWrong,
            // Shows loading again while the password is tried; a wrong one brings `askPassword`
            // back with `isWrong` set.
            unlock(password) {
              face.value = 'loading'
              unlock(password)
            },
          }
        },
      })
      // This document came too late to be stored, so `close` will never see it and it has to be
      // destroyed here.
      if (own !== latest) return void opened.destroy()
      pdf.value = opened
      face.value = 'content'
    } catch (error) {
      if (own !== latest) return
      console.warn('document', error)
      face.value = 'loadError'
    }
  }
  // Only a change of `pdfurl` opens anew; `encryption` is read at each load but not watched.
  watch(() => source().pdfurl, load, { immediate: true })
  onBeforeUnmount(() => {
    // Makes a load that is still under way count as outdated.
    latest++
    close()
  })
  return { pdf, percent, face, lock, load }
}
