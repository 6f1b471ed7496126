import { dispatch } from '@/common/dispatch'
import { getCloudFilePreUrl, getResourceUrl, isCloudFileOpen } from '@/common/settings/addresses'

export interface FoundFile { src: string; size?: number; type?: string }

/** Where a stored file is read or heard. `isDocument`: what isn't a PDF itself is read as the one that it was converted into. */
export async function fileAddress(id: string, isCloud?: number | string, isDocument = false): Promise<FoundFile> {
  const found = isDocument || !isCloudFileOpen() ? await dispatch('getFileInfo', id) : undefined
  const converted = isDocument ? found?.translateId : undefined
  if (isCloudFileOpen()) {
    const file = await dispatch('getCloudFilePreview', { id: converted || id, supportBase64Txt: 0, ...(isCloud !== undefined && { isCloud: Number(isCloud) }) })
    return { src: getCloudFilePreUrl(file), size: file.size, type: file.type }
  }
  const file = converted ? await dispatch('getFileInfo', converted) : found!
  return { src: getResourceUrl(file.configId, 'viewUrl', file.path), size: file.size, type: file.contentType }
}
