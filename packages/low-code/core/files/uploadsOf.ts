import { shallowRef, type ShallowRef } from 'vue'
import type { UploadWork } from '@/bridge/upload/uploadWork'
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

/** `params`: only what these take counts. */
export const isUploading = (page: LowCodePage, params?: unknown): boolean =>
  [...(shelves.get(page) ?? [])].some(
    ([uid, { value }]) => value.length > 0 && (!params || JSON.stringify(params).includes(uid)),
  )

/** What a field of a page is uploading. It goes on while another step of the form stands, and ends with the page. */
export function uploadsOf(page: LowCodePage, uid: string): ShallowRef<UploadWork[]> {
  const shelf = shelves.get(page) ?? new Map<string, ShallowRef<UploadWork[]>>()
  shelves.set(page, shelf)
  const uploads = shelf.get(uid) ?? shallowRef<UploadWork[]>([])
  shelf.set(uid, uploads)
  return uploads
}
