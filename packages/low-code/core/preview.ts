import { mapFileTypes } from '@/bridge/files/fileFacts'
import { showFailure } from '@/common/feedback/feedback'
import { mountOver } from '@/common/navigation/mountOver'
import type { PreviewedFile } from '@/contracts/files'

/** Opens a stored file of the page in the viewer for its kind. Scripts of pages tell only what the file is called. */
export async function previewFile(given: Partial<PreviewedFile>): Promise<void> {
  const ending = given.extention || given.filename?.split('.').pop()
  const file = { ...given, type: given.type ?? mapFileTypes(String(ending ?? '')) }
  try {
    const { default: viewer } = await import('@/bridge/files/PaasFilePreview.vue')
    const close = mountOver(viewer, { show: true, params: { file }, onClose: () => close() })
  } catch (failure) {
    showFailure(failure)
  }
}
