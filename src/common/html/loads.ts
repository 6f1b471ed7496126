import { actsForReader } from '@/common/navigation/foreignAddress'
import { asksService, isOwnHost, readAddress } from '@/common/navigation/services'
import { handlePath } from '@/common/settings/storedFiles'
import { useSysStore } from '@/common/stores/sys/sys.store'

/** Players of other sites need scripts and their own storage; the page around them stays out of their reach. */
const SANDBOX = 'allow-scripts allow-same-origin allow-popups allow-presentation'
const LOADING = ['src', 'srcset', 'poster', 'background', 'style']

/** CSS without what hides its words: comments, escapes and blanks. */
export const plainStyle = (style: string): string =>
  style
    .replace(/\/\*.*?\*\//gs, '')
    .replace(/\\([0-9a-f]{1,6})\s?/gi, (_, code: string) =>
      String.fromCodePoint(Math.min(parseInt(code, 16), 0x10ffff)),
    )
    .replace(/[\\\s\0-\x1f]/g, '')

function addressesIn(name: string, value: string): string[] {
  if (name === 'style') return plainStyle(value).split(/[()"']+/)
  return name === 'srcset' ? value.split(/[\s,]+/) : [value]
}

/**
 * Settles what cleaned markup loads by itself. Pictures bear the address that the editor knew: a stored path, or one on the tenant's site.
 * Frames show other sites only: one of our own could sign the reader in as somebody else.
 */
export function settleLoads(body: Element, { ownFilesOnly }: { ownFilesOnly?: boolean } = {}): void {
  for (const frame of body.querySelectorAll('iframe')) {
    const url = readAddress(frame.getAttribute('src') ?? '')
    if (url && /^https?:$/.test(url.protocol) && !isOwnHost(url)) frame.setAttribute('sandbox', SANDBOX)
    else frame.remove()
  }
  if (ownFilesOnly)
    for (const name of ['src', 'poster'])
      for (const element of body.querySelectorAll(`[${name}]`))
        if (isForeign(element.getAttribute(name)!)) element.removeAttribute(name)
  // Taps are seen to; in a new tab of the browser's own such a link would still act.
  for (const link of body.querySelectorAll('[href]'))
    if (actsForReader(link.getAttribute('href')!)) link.removeAttribute('href')
  for (const picture of body.querySelectorAll('img[src]')) {
    picture.setAttribute('src', handlePath(picture.getAttribute('src')))
    picture.setAttribute('loading', 'lazy')
  }
  for (const name of LOADING)
    for (const element of body.querySelectorAll(`[${name}]`))
      if (addressesIn(name, element.getAttribute(name)!).some(asksService)) element.removeAttribute(name)
}

/** Whether an address lies in one of the tenant's file stores. */
function isInStore(address: string): boolean {
  const hostOf = (text: unknown) => /^(?:https?:)?\/\/([^/?#]+)/i.exec(String(text))?.[1]?.toLowerCase()
  const { resourceConfigs = [], cloudPreviewAddress, cloudCdnPreviewAddress } = useSysStore().settingData
  const stores = [cloudPreviewAddress, cloudCdnPreviewAddress, ...resourceConfigs.flatMap((one) => Object.values(one))]
  const host = hostOf(address)
  return Boolean(host) && stores.some((store) => hostOf(store) === host)
}

function isForeign(address: string): boolean {
  const url = readAddress(address)
  return Boolean(url && /^https?:$/.test(url.protocol) && !isOwnHost(url) && !isInStore(url.href))
}
