import { dispatch } from '@/common/dispatch'
import { showFailure } from '@/common/feedback/feedback'
import { openPage } from '@/common/navigation/navigation'
import type { HomeBanner } from './home.types'

/** A banner opens a page of the app ("/study/…") or an outside address; one without a link opens nothing. */
export async function toLink({ link, name }: HomeBanner): Promise<void> {
  if (!link) return
  try {
    if (/^https?:/.test(link)) await dispatch('jumpToUrl', { url: link, title: String(name ?? '') })
    else await openPage(link)
  } catch (failure) {
    void showFailure(failure)
  }
}
