import { getStartImage } from '@/common/api/start.api'
import { saveNativeCache } from '@/common/session/phone'
import { whenSettings } from '@/common/session/session'
import { getModuleCoverUrl } from '@/common/settings/addresses'
import { keepStored } from '@/common/stored'

const KEY = 'start_img'
export const startImage = (): string => localStorage.getItem(KEY) ?? ''

/** Keeps it for the next start, when there is no time to ask. */
export async function sysSaveStartImg(): Promise<void> {
  const [picture] = await Promise.all([getStartImage(), whenSettings()])
  const address = picture?.imagePath ? getModuleCoverUrl(picture.imagePath) : ''
  keepStored(KEY, address)
  saveNativeCache()
  // It shall be in the web view's own cache by then.
  if (address) new Image().src = address
}
