import type { Actions } from '@/common/dispatch'
import { t } from '@/common/i18n/i18n'
import { openPage } from '@/common/navigation/navigation'
import { ownPage } from '@/common/navigation/webAddress'
import { hasContainer } from '@/common/platform/container'
import { edition } from '@/common/settings/settings'
import { callHandler } from '../callHandler'

/** Links are written by people: only web addresses open, never a script. */
function webAddress(url: string): string {
  const address = new URL(url, location.href)
  if (!['http:', 'https:'].includes(address.protocol)) throw new Error(`not a web address: ${url}`)
  return address.href
}

/** Browsers block a window that opens long after the tap; then the page itself goes there. */
function openTab(url: string): Window | null {
  const tab = window.open(url, '_blank')
  if (tab) tab.opener = null
  else location.assign(url)
  return tab
}

/** The container answers when the member comes back; a page that can't be opened fails at once. */
const OPENING = 500
async function openNative(url: string, title: string): Promise<void> {
  const partner = edition('externalBrowserHostFragment', '')
  const page = {
    url: webAddress(url),
    title: t(title),
    iosSafe: partner && url.includes(partner) ? ('1' as const) : undefined,
  }
  await Promise.race([callHandler('openWebView', page), new Promise((resolve) => setTimeout(resolve, OPENING))])
}

export const jumpToUrl: Actions['jumpToUrl'] = async ({ url, title = '', id, inApp }) => {
  // A course shows the links of its sections in a page that counts the time.
  const page = inApp && !url.startsWith('#') ? undefined : ownPage(url)
  if (page) await openPage(page)
  else if (hasContainer()) await openNative(url, title)
  else if (inApp && !id) return true
  else openTab(webAddress(url))
  return id
}

const WATCH_EVERY = 500

export const openInAppBrowser: Actions['openInAppBrowser'] = async ({ url, callback }) => {
  if (hasContainer()) {
    await callHandler('openWebView', { url: webAddress(url) })
    callback?.('cancel')
    return
  }
  const tab = openTab(webAddress(url))
  if (!callback) return
  // The page itself went there: its member is back once it shows again.
  if (!tab) return window.addEventListener('pageshow', () => callback('cancel'), { once: true })
  const watch = setInterval(() => {
    if (!tab.closed) return
    clearInterval(watch)
    callback('cancel')
  }, WATCH_EVERY)
}
