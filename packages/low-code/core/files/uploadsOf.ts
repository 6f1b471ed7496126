import { effectScope, shallowRef, watch, type ShallowRef } from 'vue'
import type { UploadWork } from '@/bridge/upload/uploadWork'
import { allComponents, findComponentByUid } from '../components'
import { openPages } from '../openPages'
import { inHiddenTabs, isHiddenByOperator } from '../operators'
import type { LowCodePage } from '../page'

const shelves = new WeakMap<LowCodePage, Map<string, ShallowRef<UploadWork[]>>>()

/** What is on its way belongs to the record that the page showed when it began. */
export function endUploads(page: LowCodePage): void {
  for (const uploads of shelves.get(page)?.values() ?? []) {
    const left = uploads.value
    uploads.value = []
    left.forEach((work) => work.cancel())
  }
}

function isTaken(page: LowCodePage, uid: string, params: unknown): boolean {
  const hidden = allComponents(page.pageInfor).flatMap((part) =>
    isHiddenByOperator(part, page, {}) ? [part] : inHiddenTabs(part, page),
  )
  return JSON.stringify(params).includes(uid) && !findComponentByUid(uid, hidden)
}
/** `params`: only what these take from a field that stands there counts. In a hidden one nobody could remove it. */
export const isUploading = (page: LowCodePage, params?: unknown): boolean =>
  [...(shelves.get(page) ?? [])].some(([uid, { value }]) => value.length > 0 && (!params || isTaken(page, uid, params)))

function makeShelf(page: LowCodePage): Map<string, ShallowRef<UploadWork[]>> {
  const shelf = new Map<string, ShallowRef<UploadWork[]>>()
  shelves.set(page, shelf)
  const scope = effectScope(true)
  scope.run(() =>
    watch(
      () => openPages.includes(page),
      (isThere) => {
        if (isThere) return
        endUploads(page)
        shelves.delete(page)
        scope.stop()
      },
    ),
  )
  return shelf
}

/** What a field of a page is uploading. It goes on while another step of the form stands, and ends with the page. */
export function uploadsOf(page: LowCodePage, uid: string): ShallowRef<UploadWork[]> {
  const shelf = shelves.get(page) ?? makeShelf(page)
  const uploads = shelf.get(uid) ?? shallowRef<UploadWork[]>([])
  shelf.set(uid, uploads)
  return uploads
}
