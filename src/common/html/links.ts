import { dispatch } from '@/common/dispatch'
import { openPage } from '@/common/navigation/navigation'
import { hasContainer } from '@/common/platform/container'
import { quietly } from '@/common/quietly'

/** For taps on shown markup: a tapped link opens in the app, a tap beside one does nothing. */
export function clickATag(event: Event): void {
  const link = (event.target as Element | null)?.closest?.('a[href]') as HTMLAnchorElement | null
  if (!link || !/^https?:|^file:/.test(link.href)) return // The phone itself opens numbers and mail addresses.
  event.preventDefault()
  const [address, route] = [link.href.split('#')[0], link.hash.slice(1)]
  if (address === location.href.split('#')[0]) {
    if (route.startsWith('/')) void openPage(route)
  } else if (hasContainer()) {
    quietly('link', dispatch('callHandler', 'openWebView', { url: link.href, title: link.textContent ?? '' }))
  } else {
    window.open(link.href, '_blank', 'noopener')
  }
}
