import { dispatch } from '@/common/dispatch'
import { http } from '@/common/request/http'
import { getCloudFilePreUrl, getFilePreviewUrl, isCloudFileOpen } from '@/common/settings/addresses'

/** Secured documents are handed out to the signed-in member alone, never by a plain address. */
export async function getDocUrl(address: string): Promise<string> {
  const file = await http.get<Blob>(address, { dataType: 'blob' })
  return new Promise((resolve, reject) => {
    const reader = new FileReader()
    reader.onload = () => resolve(String(reader.result))
    reader.onerror = () => reject(reader.error ?? new Error('the document cannot be read'))
    reader.readAsDataURL(file)
  })
}

/** Where a stored file is viewed. Other documents are read as the PDF that they were converted into. */
export async function documentAddress({ id: fileId, isCloud, fileType = 'pdf' }: { id: string; isCloud?: string | number; fileType?: string }): Promise<string> {
  const converted = fileType.toLowerCase() === 'pdf' ? undefined : (await dispatch('getFileInfo', fileId)).translateId
  const id = converted || fileId
  if (!isCloudFileOpen()) return getFilePreviewUrl(id)
  return getCloudFilePreUrl(await dispatch('getCloudFilePreview', { id, supportBase64Txt: 0, ...(isCloud !== undefined && { isCloud: Number(isCloud) }) }))
}
