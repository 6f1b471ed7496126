import { memberSetting, S_AllOW_DOCUMENT_PREVIEW } from '@/common/memberSettings'
import { isAndroid } from '@/common/platform/platform'
import { quietly } from '@/common/quietly'
import { loadRenderer } from './openPdf'

/** All pages in one column; else one page at a time. */
export const SCROLL = 1
export const readMode = (): number => memberSetting(S_AllOW_DOCUMENT_PREVIEW, isAndroid ? 2 : SCROLL)

/** Viewer and renderer come while the document's address is still asked for. */
export function loadPdfAhead(): void {
  const pages = readMode() === SCROLL ? import('./CPdfScroll.vue') : import('./CPdfPage.vue')
  quietly('document viewer', Promise.all([import('./CPdf.vue'), pages, loadRenderer()]))
}
