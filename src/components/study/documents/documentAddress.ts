import { dispatch } from '@/common/dispatch'
import { getCloudFilePreUrl, getFilePreviewUrl, isCloudFileOpen } from '@/common/settings/addresses'

/** Where a stored file is viewed. Other documents are read as the PDF that they were converted into. */
export async function documentAddress({
  id: fileId,
  isCloud,
  fileType = 'pdf',
}: {
  id: string
  isCloud?: string | number
  fileType?: string
}): Promise<string> {
  const converted = fileType.toLowerCase() === 'pdf' ? undefined : (await dispatch('getFileInfo', fileId)).translateId
  const id = converted || fileId
  if (!isCloudFileOpen()) return getFilePreviewUrl(id)
  return getCloudFilePreUrl(
    await dispatch('getCloudFilePreview', {
      id,
      supportBase64Txt: 0,
      ...(isCloud !== undefined && { isCloud: Number(isCloud) }),
    }),
  )
}
