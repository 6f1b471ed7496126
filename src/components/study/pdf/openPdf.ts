import type { PDFDocumentProxy } from 'pdfjs-dist'
import { dispatch } from '@/common/dispatch'
import { authorization } from '@/common/request/headers'
import { isOwnSite } from '@/common/request/address'
import { useHeldPdfStore } from './heldPdf.store'

export interface PdfSource {
  /** Address of the document, or its bytes; empty: the document that a page has handed over. */
  pdfurl: string | Uint8Array | ArrayBuffer
  /** 1: an enciphered document. */
  encryption?: string | number
}

const WRONG_PASSWORD = 2
const folder = (name: string) => new URL(`static/pdf/${name}/`, document.baseURI).href

/** The renderer asks for its worker once: where that gets lost, it opens no document any more. */
export async function loadRenderer() {
  const renderer = await import('./pdfRenderer')
  await window.loadScript?.(renderer.worker)
  return renderer
}

const bytesOf = (data: string) =>
  Uint8Array.from(atob(data.slice(data.indexOf(',') + 1)), (letter) => letter.charCodeAt(0))

async function sourceOf({ pdfurl, encryption }: PdfSource) {
  // The renderer takes the bytes away, and another try needs them again.
  if (typeof pdfurl !== 'string') return { data: pdfurl.slice(0) }
  if (!pdfurl) return { data: bytesOf(useHeldPdfStore().pdfbase64Str) }
  if (pdfurl.includes('api/v1/secure') && Number(encryption) === 1)
    return { data: bytesOf(await dispatch('getDocUrl', pdfurl)) }
  if (pdfurl.startsWith('data:')) return { data: bytesOf(pdfurl) }
  return { url: pdfurl, ...(isOwnSite(pdfurl) && { httpHeaders: { Authorization: authorization() } }) }
}

interface Opening {
  onProgress?: (percent: number) => void
  /** The document is locked: asked again after each wrong password. */
  askPassword?: (isWrong: boolean, unlock: (password: string) => void) => void
}
/** Opens a document; Chinese text in fonts that it doesn't bring needs the character maps. */
export async function openPdf(source: PdfSource, { onProgress, askPassword }: Opening = {}): Promise<PDFDocumentProxy> {
  const [{ getDocument }, from] = await Promise.all([loadRenderer(), sourceOf(source)])
  const task = getDocument({
    ...from,
    cMapUrl: folder('cmaps'),
    cMapPacked: true,
    standardFontDataUrl: folder('standard_fonts'),
    wasmUrl: folder('wasm'),
    iccUrl: folder('iccs'),
  })
  task.onProgress = ({ loaded, total }: { loaded: number; total: number }) => {
    if (total) onProgress?.(Math.floor((100 * loaded) / total))
  }
  if (askPassword)
    task.onPassword = (unlock: (password: string) => void, reason: number) =>
      askPassword(reason === WRONG_PASSWORD, unlock)
  return task.promise
}

/** Within the document; text that is no number means the first page. */
export const startPage = (position: string | number | undefined, pages: number): number =>
  Math.min(Math.max(parseInt(String(position ?? ''), 10) || 1, 1), pages)
