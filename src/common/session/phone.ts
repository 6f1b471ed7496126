import { dispatch } from '@/common/dispatch'
import { hasContainer } from '@/common/platform/container'
import { quietly } from '@/common/quietly'

/** What the phone does beside the session: nothing waits for it, and a browser has none of it. */
const onPhone = (call: () => Promise<unknown>) => {
  if (hasContainer()) quietly('phone', call())
}

/** The container writes local storage down at once: the phone may end the app any time. */
export const saveNativeCache = (): void => onPhone(() => dispatch('startPlugin', 'storageSaveNativeCache'))

/** At every sign-in: the last sign-out has stopped it. */
export const startPush = (): void => onPhone(() => dispatch('jPushInitial'))
/** What is sent to the member must not reach whoever has the phone next. */
export const stopPush = (): void => onPhone(() => dispatch('cleanJpushService'))

/** The container's own requests, such as uploads, carry the member's token and company too. */
export const handOverCookie = (companyName = ''): void =>
  onPhone(async () => {
    const { cipherKeys, encrypt } = await import('@/common/platform/cipher')
    // Read last: meanwhile the member may have signed out.
    const cookie = localStorage.getItem('save_cookie')
    if (!cookie) return
    // An edition without the key serves one tenant only.
    const company = cipherKeys.multiBaseKey ? encrypt(companyName, cipherKeys.multiBaseKey) : ''
    await dispatch('startPlugin', 'setCookie', {
      androidParams: [cookie, company],
      iosParams: [cookie.slice(cookie.indexOf('=') + 1), company],
    })
  })

/** They would go on in the name of whoever has left. */
export const takeBackCookie = (): void =>
  onPhone(() => dispatch('startPlugin', 'setCookie', { androidParams: ['authorization=', ''], iosParams: ['', ''] }))

export function tagPush(organizationId = '', memberId = ''): void {
  onPhone(() => dispatch('onTagsWithAlias', organizationId, memberId))
}

export const restoreDownloads = (): void => onPhone(() => dispatch('getDBDownloadInfo'))
