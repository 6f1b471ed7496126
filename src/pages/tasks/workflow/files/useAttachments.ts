import { computed, ref } from 'vue'
import { useAnswer } from '@/common/answer/useAnswer'
import { dispatch, isServed } from '@/common/dispatch'
import { showPhotos } from '@/components/frame/Photos/showPhotos'
import type { FilePreviewParams } from '@/contracts/files'
import { formatFilePath } from '@/bridge/preview/fileAddresses'
import { asAttachment, PICTURE, type ApprovalAttachment } from './attachments'

/** The stored files of a step, and the one that the member looks at. `idsOf`: their ids joined by commas. */
export function useAttachments(idsOf: () => string) {
  const { data: files, face, load } = useAnswer(async () => (idsOf() ? (await dispatch('findFileByIds', { ids: idsOf() })).data.map(asAttachment) : []), { about: idsOf })

  const previewParams = ref<FilePreviewParams>()
  async function preview(params: FilePreviewParams): Promise<void> {
    const { type, filename } = params.file ?? {}
    // Pictures need no viewer of their own.
    if (type === PICTURE && !(await isServed('getFileViewer'))) return showPhotos([{ src: formatFilePath(params.file as ApprovalAttachment), name: filename }])
    previewParams.value = params
  }
  return {
    files, face, load, preview,
    /** For `PaasFilePreview`. */
    viewer: computed(() => ({ show: Boolean(previewParams.value), params: previewParams.value, onClose: () => void (previewParams.value = undefined) })),
  }
}
