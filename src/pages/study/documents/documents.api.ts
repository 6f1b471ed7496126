import type { Actions } from '@/common/dispatch'
import { http } from '@/common/request/http'

/** Secured documents are handed out to the signed-in member alone, never by a plain address. */
export const getDocUrl: Actions['getDocUrl'] = async (address) => {
  const file = await http.get<Blob>(address, { dataType: 'blob' })
  return new Promise((resolve, reject) => {
    const reader = new FileReader()
    reader.onload = () => resolve(String(reader.result))
    reader.onerror = () => reject(reader.error ?? new Error('the document cannot be read'))
    reader.readAsDataURL(file)
  })
}
