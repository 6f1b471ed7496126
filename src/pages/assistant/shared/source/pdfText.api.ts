import { dispatch } from '@/common/dispatch'
import { http } from '@/common/request/http'
import { getCloudFilePreUrl } from '@/common/settings/addresses'

const asText = (file: Blob): Promise<string> =>
  new Promise((resolve, reject) => {
    const reader = new FileReader()
    reader.onload = () => resolve(String(reader.result))
    reader.onerror = () => reject(reader.error ?? new Error('unreadable'))
    reader.readAsDataURL(file)
  })

/** The bytes of a PDF as Base64 text. */
export const getPdfBase64Str = async (address: string): Promise<string> =>
  asText(await http.get<Blob>(address, { dataType: 'blob' }))

/** The same for a file of the company's cloud store. */
export async function loadPdfText(id: string): Promise<string> {
  return getPdfBase64Str(getCloudFilePreUrl(await dispatch('getCloudFilePreview', { id, supportBase64Txt: 0 })))
}
