import { dispatch } from '@/common/dispatch'
import { isCloudFileOpen } from '@/common/settings/addresses'
import { replaceCloudFileUrl } from '../rules/addresses'
import type { FoundFile } from './fileAddress'

/** Where a stored video streams. The token in the address is for the company's own site alone. */
export async function videoAddress(
  id: string,
  params: { isCloud?: number; businessId?: string } = {},
): Promise<FoundFile> {
  if (!isCloudFileOpen()) {
    const { path: url, size } = await dispatch('getM3U8FileInfo', { id, params })
    return { url, size }
  }
  const file = await dispatch('getSizeAndM3u8Token', { attachmentId: id })
  if (!file) throw new Error(`${id} may not be played`)
  return { url: replaceCloudFileUrl(id), size: file.size }
}
