import { hasContainer } from '@/common/platform/container'
import { isDingTalk, isDovrel, isHarmony, isWechat, isWXWork, UA } from '@/common/platform/platform'

/** Who answers the handlers: the native container, or the messenger or staff app around the page. */
export type Host = 'native' | 'harmony' | 'wechat' | 'dingtalk' | 'lanxin' | 'dovrel'

export function currentHost(): Host | undefined {
  if (hasContainer()) return isHarmony ? 'harmony' : 'native'
  if (isWechat || isWXWork) return 'wechat'
  if (isDingTalk) return 'dingtalk'
  if (String(UA).includes('lanxin')) return 'lanxin'
  return isDovrel ? 'dovrel' : undefined
}

// eslint-disable-next-line @typescript-eslint/no-explicit-any -- each handler knows its own argument
type Handler = (argument: any) => unknown
/** What a folder's `handlers.ts` exports as default: for each host its handlers, each with a loader of the module that exports a function of that name. */
export type HostHandlers = { [K in Host]?: Record<string, () => Promise<Record<string, unknown>>> }

const folders = import.meta.glob<HostHandlers>('/src/bridge/*/handlers.ts', { eager: true, import: 'default' })

/** The app's own handler for this host, else the container's. */
export async function findHandler(name: string): Promise<Handler | undefined> {
  const host = currentHost()
  if (!host) return undefined
  const load = Object.values(folders)
    .map((handlers) => handlers[host]?.[name])
    .find(Boolean)
  return load ? ((await load())[name] as Handler) : window.mrlContainer?.handlers?.[name]
}
