import { openPage } from '../navigation/navigation'
import { isWebAddress, ownPage } from '../navigation/webAddress'
import { getLocalBackendUrl, joinUrl } from '../settings/settings'

/** What the phone itself opens: numbers and mail addresses. */
const FOR_PHONE = /^(tel|sms|mailto):/i

/** For taps on shown markup, whose links must never replace the app. Tells whether it was a link that was tapped. */
export function clickATag(event: Event): boolean {
  const link = (event.target as Element | null)?.closest?.('[href]')
  if (!link) return false
  // The row that shows the text may open something else.
  event.stopPropagation()
  const href = (link.getAttribute('href') ?? '').trim()
  if (FOR_PHONE.test(href)) return true
  event.preventDefault()
  // Some write the address into the text alone, and the editor leaves out the company's own site.
  const name = link.textContent.trim()
  const outside =
    [href, name, /^\/[^/]/.test(href) ? joinUrl(getLocalBackendUrl(), href) : ''].find(isWebAddress) ?? href
  void openPage(ownPage(href) ?? `/jumpOut/${encodeURIComponent(outside)}?name=${encodeURIComponent(name)}`)
  return true
}
