/*
 * Asks one of two actions for a stored file, depending on whether the cloud store is open, and
 * brings both answers into the same shape.
 */
import { dispatch } from '@/common/dispatch'
import { getCloudFilePreUrl, getResourceUrl, isCloudFileOpen } from '@/common/settings/addresses'

export interface FoundFile {
  url: string
  name?: string
  size?: number
  type?: string
}

/** Where a stored file lies as it was uploaded. */
export async function fileAddress(id: string, isCloud?: number | string): Promise<FoundFile> {
  if (isCloudFileOpen()) {
    // `isCloud` is sent as a number and left out only if undefined, so a 0 is still passed on.
    const file = await dispatch('getCloudFilePreview', {
      id,
      supportBase64Txt: 0,
      ...(isCloud !== undefined && { isCloud: Number(isCloud) }),
    })
    return { url: getCloudFilePreUrl(file), name: file.filename, size: file.size, type: file.contentType }
  }
  const { configId, path, filename: name, size, contentType: type } = await dispatch('getFileInfo', id)
  return { url: getResourceUrl(configId, 'viewUrl', path), name, size, type }
}
