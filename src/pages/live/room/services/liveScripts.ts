import { loadScript } from '@/common/platform/pageResources'
import { isHttpsUrl } from '@/common/platform/platform'
import { edition } from '@/common/settings/site'
import type { ServiceName } from '../../shared/live.types'
import type { GenseeSdk } from './genseeSdk.types'
import type { VhallConstructor } from './vhallSdk.types'

interface LiveService {
  /** The service's script for pages, and its digest ("sha384-…"). Without them it is looked for beside the app's own files. */
  script?: string
  integrity?: string
  /** Root of the service's own interface, and the domain of the mail addresses that it knows members by. */
  api?: string
  mailDomain?: string
}
export const liveService = (service: ServiceName): LiveService =>
  edition<Partial<Record<ServiceName, LiveService>>>('liveServices', {})[service] ?? {}
const besideTheApp = (path: string) => new URL(`live-services/${path}`, document.baseURI).href
export const liveApi = (service: ServiceName): string => liveService(service).api ?? besideTheApp(service)

interface Sdks {
  gensee: GenseeSdk
  vhall: VhallConstructor
}
const GLOBALS = { gensee: 'GS', vhall: 'VhallSDK' } as const

/** What the service's script puts on the page. Code of another host runs only over https and when its digest is known. */
export async function loadLiveScript<K extends ServiceName>(service: K): Promise<Sdks[K]> {
  const find = () => (window as unknown as Record<string, Sdks[K] | undefined>)[GLOBALS[service]]
  const { script, integrity } = liveService(service)
  if (script && !(isHttpsUrl(script) && integrity))
    throw new Error(`the script of ${service} needs an https address and its digest (edition setting "liveServices")`)
  if (!find()) await loadScript({ id: `live-${service}`, src: script ?? besideTheApp(`${service}.js`), integrity })
  return find() ?? Promise.reject(new Error(`the script of ${service} brought nothing`))
}
