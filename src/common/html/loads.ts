import { actsForReader } from '@/common/navigation/foreignAddress'
import { asksService, isOwnHost, readAddress } from '@/common/navigation/services'
import { handlePath } from '@/common/settings/storedFiles'
import { useSysStore } from '@/common/stores/sys/sys.store'
import type { MarkupRules } from './rules'

/** Players of other sites need scripts and their own storage; the page around them stays out of their reach. */
const SANDBOX = 'allow-scripts allow-same-origin allow-popups allow-presentation'
/** Editors used to put films into frames, each in a box of its own. */
const FILM = /\.(mp4|m4v|mov|webm)$/i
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
 * Settles what cleaned markup loads by itself. Files bear the address that the editor knew: a stored path, or one on the tenant's site.
 * Films in frames get a player. Other frames stay where the rules have them, and show other sites only: one of our own could sign the reader in as somebody else.
 */
export function settleLoads(body: Element, { tags, ownFilesOnly }: MarkupRules): void {
  for (const frame of body.querySelectorAll('iframe')) {
    const src = frame.getAttribute('src') ?? ''
    const url = readAddress(src)
    if (url && FILM.test(url.pathname)) {
      const box = frame.closest('.ql-video')
      frame.replaceWith(playerOf(src, body.ownerDocument))
      box?.replaceWith(...box.childNodes)
    } else if (tags.includes('iframe') && url && /^https?:$/.test(url.protocol) && !isOwnHost(url))
      frame.setAttribute('sandbox', SANDBOX)
    else frame.remove()
  }
  if (ownFilesOnly)
    for (const name of ['src', 'poster'])
      for (const element of body.querySelectorAll(`[${name}]`))
        if (isForeign(element.getAttribute(name)!)) element.removeAttribute(name)
  // Taps are seen to; in a new tab of the browser's own such a link would still act.
  for (const link of body.querySelectorAll('[href]'))
    if (actsForReader(link.getAttribute('href')!)) link.removeAttribute('href')
  for (const name of ['src', 'poster'])
    for (const element of body.querySelectorAll(`[${name}]`))
      element.setAttribute(name, handlePath(element.getAttribute(name)))
  for (const picture of body.querySelectorAll('img[src]')) picture.setAttribute('loading', 'lazy')
  for (const name of LOADING)
    for (const element of body.querySelectorAll(`[${name}]`))
      if (addressesIn(name, element.getAttribute(name)!).some(asksService)) element.removeAttribute(name)
}

function playerOf(src: string, document: Document): HTMLVideoElement {
  const video = document.createElement('video')
  for (const [name, value] of Object.entries({ src, controls: '', playsinline: '', preload: 'metadata' }))
    video.setAttribute(name, value)
  return video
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
