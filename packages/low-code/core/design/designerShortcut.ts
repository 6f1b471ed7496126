/*
 * A key listener that builds the designer's address from the page in front and opens it in a new
 * window. Page, user and edition are read at each key press, so one registration is enough for
 * later pages and logins.
 */
import { currentLanguage } from '@/common/i18n/i18n'
import { root } from '@/common/root'
import { getLocalBackendUrl, joinUrl } from '@/common/settings/settings'
import { edition } from '@/common/settings/site'
import { getMenuId } from '../menuId'
import { pagesInFront } from '../openPages'

const isAdministrator = () => {
  const named = edition<{ fullName?: string; account?: string }>('designerAdministrator', {})
  const user = root.global.currentUser
  // The configured name has to be filled in first: without an edition and a user, undefined ===
  // undefined would let everybody through. Either name is enough.
  return Boolean(
    (named.fullName && named.fullName === user?.fullName) || (named.account && named.account === user?.name),
  )
}

function openDesigner({ ctrlKey, key }: KeyboardEvent): void {
  const page = pagesInFront().pop()
  if (!ctrlKey || key !== 'F12' || !page || page.currentApps.belongType === 2 || !isAdministrator()) return
  const query = new URLSearchParams({
    screen: 'mobile',
    type: page.query.type ?? '',
    appId: page.appId,
    menuId: getMenuId(),
    lang: currentLanguage(),
  })
  window.open(
    joinUrl(getLocalBackendUrl(), `paas-admin/page/#/designer/${encodeURIComponent(page.pageId)}/default?${query}`),
  )
}

/** Ctrl and F12 open the low-code page in front in the platform's designer, for whom the edition names. */
export const serveDesignerShortcut = (): void => document.addEventListener('keydown', openDesigner, true)
