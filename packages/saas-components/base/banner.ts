import { dispatch } from '@/common/dispatch'
import { showFailure } from '@/common/feedback/feedback'
import { openPage } from '@/common/navigation/navigation'
import { getToken } from '@/common/platform/token'
import { edition } from '@/common/settings/site'
import type { HomeBanner } from '../api/homeConfig.api'

/** The first "{token}" of a link gives way to the member's token: only on https, and only for the hosts that the edition names, if it names any. */
export function replaceToken(link: string): string {
  if (!link.includes('{token}') || !link.startsWith('https://')) return link
  const hosts = edition<string[]>('tokenLinkHosts', [])
  if (hosts.length && !hosts.includes(new URL(link).host)) return link
  return link.replace('{token}', encodeURIComponent(getToken() ?? ''))
}

/** What a banner opens. A filled address goes straight to the web view: no route, report or log sees it. */
export async function goDetail({ link, name }: HomeBanner & { link?: string; name?: string }): Promise<void> {
  if (!link) return
  try {
    if (link.includes('{token}')) await dispatch('callHandler', 'openWebView', { url: replaceToken(link), title: name })
    else if (/^https?:/.test(link)) await dispatch('jumpToUrl', { url: link, title: name })
    else await openPage(link)
  } catch (failure) {
    void showFailure(failure)
  }
}
