import { computed, ref } from 'vue'
import { useAnswer } from '@/common/answer/useAnswer'
import { dispatch } from '@/common/dispatch'
import type { FilePreviewParams, PreviewedFile } from '@/contracts/files'
import { asAttachment } from '@/components/forms/UploadFileList/attachedFiles'

/** The stored files of a step, and the one that the member looks at. `idsOf`: their ids joined by commas. */
export function useAttachments(idsOf: () => string) {
  const {
    data: files,
    face,
    load,
  } = useAnswer(
    async () => (idsOf() ? (await dispatch('findFileByIds', { ids: idsOf() })).data.map(asAttachment) : []),
    { about: idsOf },
  )

  const previewParams = ref<FilePreviewParams>()
  return {
    files,
    face,
    load,
    preview: (file: Partial<PreviewedFile>) => void (previewParams.value = { file }),
    /** For `PaasFilePreview`. */
    viewer: computed(() => ({
      show: Boolean(previewParams.value),
      params: previewParams.value,
      onClose: () => void (previewParams.value = undefined),
    })),
  }
}
