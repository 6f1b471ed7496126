import { dispatch } from '@/common/dispatch'
import { isRefused } from '@/common/request/failure'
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

/** The same for a file of the company's cloud store. Other documents are read as the PDF that they were converted into. */
export async function loadPdfText(id: string, name = ''): Promise<string> {
  const isForeign = /\.(?!pdf$)[a-z]+$/i.test(name)
  const file = isForeign
    ? await dispatch('getFileInfo', id).catch((failure: unknown) => {
        if (!isRefused(failure)) throw failure
        // A file of the assistant's own may be unknown there; its preview is a PDF then.
        return undefined
      })
    : undefined
  const preview = await dispatch('getCloudFilePreview', { id: file?.translateId || id, supportBase64Txt: 0 })
  return getPdfBase64Str(getCloudFilePreUrl(preview))
}
