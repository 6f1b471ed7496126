import { showFailure } from '@/common/feedback/feedback'
import { openPage } from '@/common/navigation/navigation'
import { dispatchHere } from '@/common/navigation/stillHere'
import { getToken } from '@/common/platform/token'
import { edition } from '@/common/settings/site'
import { useLoginStore } from '@/common/stores/login/login.store'

/** The first "{token}" of a link gives way to the member's token: only on https, and only for the hosts that the edition names, if it names any. */
export function replaceToken(link: string): string {
  if (!link.includes('{token}') || !link.startsWith('https://')) return link
  const hosts = edition<string[]>('tokenLinkHosts', [])
  if (hosts.length && !hosts.includes(new URL(link).host)) return link
  return link.replace('{token}', encodeURIComponent(getToken(useLoginStore().authorization) ?? ''))
}

/** A banner opens a page of the app ("/study/…") or an outside address. A filled one goes straight to the web view: no route, report or log sees it. */
export async function goDetail({ link, name }: { link?: string; name?: unknown }): Promise<void> {
  if (!link) return
  try {
    if (/^(https?:|#\/)/.test(link))
      await dispatchHere('jumpToUrl', { url: replaceToken(link), title: String(name ?? '') })
    else await openPage(link)
  } catch (failure) {
    void showFailure(failure)
  }
}
