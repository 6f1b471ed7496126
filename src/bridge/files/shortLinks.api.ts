import { idPath } from '@/common/api/paths'
import { http, type RequestOptions } from '@/common/request/http'
import { joinUrl } from '@/common/settings/settings'
import { useSysStore } from '@/common/stores/sys/sys.store'

/** The company's link service; it lies beside the cloud store and wants none of the app's headers. */
const linkService = (path: string) =>
  joinUrl(useSysStore().settingData.cloudFileWebUrl ?? '', `api/v1/cloud-file/short/${path}`)
const options: RequestOptions = {
  before: (request) => {
    request.headers = { Accept: '*/*' }
  },
  cacheConfig: { isStorage: 'mrlStore', isCache: true, isExpires: 60 },
}

/** The address that a short link stands for; any other address comes back unchanged. */
export async function getLongUrl(link: string): Promise<{ longUrl?: string }> {
  const code = link.split('/short/')[1]?.split(/[?#]/)[0]
  return code ? http.get(linkService(`get-long-url/${idPath(code)}`), options) : { longUrl: link }
}

export const getShort = (link: { longUrl: string; type?: number }): Promise<{ shortUrl?: string }> =>
  http.get(linkService('generate'), { ...options, params: { type: 0, ...link } })
