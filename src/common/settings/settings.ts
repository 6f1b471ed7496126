import { useSysStore } from '@/common/stores/sys/sys.store'
import { edition, settings, storedSiteRoot } from './site'

export { joinUrl } from './joinUrl'
export { edition, settings, urlRoot, type AppSettings, type DownloadSettings, type GlobalSettings } from './site'

/** Root of the tenant's back end; `view` asks for the root of stored files, where there is one. Join a path with `joinUrl`. */
export function getLocalBackendUrl(view = false): string {
  const files = view && useSysStore().viewUrl
  if (files) return files
  // Editions in which the member chooses the site; `iosStore` is also the system store's.
  const isChosen = window._isOpenChangeSite_ || edition('iosStore', false)
  return (isChosen && storedSiteRoot()) || settings().global.backendUrl
}
