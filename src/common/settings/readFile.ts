import { http } from '@/common/request/http'
import { useSysStore } from '@/common/stores/sys/sys.store'
import { isAbsolute } from './ownPictures'
import { settings } from './settings'
import { getResourceUrl } from './storedFiles'

function addressOf(path: string): string {
  if (isAbsolute(path)) return path
  if (path.includes('.json')) return getResourceUrl('', 'viewUrl', path)
  return `${location.origin}/${path}`
}

/** The token is for the tenant's own hosts, not for whatever address stands in the data. */
function isTenants(address: string): boolean {
  const { resourceConfigs = [], cloudPreviewAddress, cloudCdnPreviewAddress } = useSysStore().settingData
  const roots = [
    settings().global.hostName,
    location.origin,
    cloudPreviewAddress,
    cloudCdnPreviewAddress,
    ...resourceConfigs.flatMap(({ viewUrl, cdnViewUrl }) => [viewUrl, cdnViewUrl]),
  ]
  return roots.some(
    (root) =>
      root && isAbsolute(root) && new URL(root, location.href).origin === new URL(address, location.href).origin,
  )
}

/** Reads a text file and hands its text on. With cloud files on a failure rejects with false; otherwise it is noted and nobody is called. */
export async function getJson(path: string, callback: (text: string) => void): Promise<void> {
  const isCloud = useSysStore().cloudFileOpenFlag
  const address = addressOf(path)
  const token = localStorage.getItem('save_cookie')?.replace(/^[^=]*=/, '')
  const headers =
    token && isTenants(address) && !(isCloud && path.includes('.json')) ? { Authorization: token } : undefined
  let text: string
  try {
    text = await http.get<string>(address, { dataType: 'text', timeout: isCloud ? undefined : 5000, headers })
  } catch (failure) {
    if (isCloud) throw false
    console.warn(`${path} could not be read`, failure)
    return
  }
  callback(text)
}
