import { showFailure } from '@/common/feedback/feedback'
import { mountOver } from '@/common/navigation/mountOver'
import type { PreviewedFile } from '@/contracts/files'

/** Opens a stored file of the page in the viewer for its kind. */
export async function previewFile(file: Partial<PreviewedFile>): Promise<void> {
  try {
    const { default: viewer } = await import('@/bridge/preview/PaasFilePreview.vue')
    const close = mountOver(viewer, { show: true, params: { file }, onClose: () => close() })
  } catch (failure) {
    showFailure(failure)
  }
}
