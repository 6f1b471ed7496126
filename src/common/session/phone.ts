import { dispatch } from '@/common/dispatch'
import { hasContainer } from '@/common/platform/container'

/** What the phone does beside the session: nothing waits for it, and a browser has none of it. */
const quietly = (call: () => Promise<unknown>) => {
  if (hasContainer()) call().catch((error: unknown) => console.warn('phone', error))
}

/** The container writes local storage down at once: the phone may end the app any time. */
export const saveNativeCache = (): void => quietly(() => dispatch('startPlugin', 'storageSaveNativeCache'))

/** At every sign-in: the last sign-out has stopped it. */
export const startPush = (): void => quietly(() => dispatch('jPushInitial'))
/** What is sent to the member must not reach whoever has the phone next. */
export const stopPush = (): void => quietly(() => dispatch('cleanJpushService'))

/** The container's own requests would go on in the name of whoever has left. */
export const takeBackCookie = (): void => quietly(() => dispatch('startPlugin', 'setCookie', { androidParams: ['authorization=', ''], iosParams: ['', ''] }))

export function tagPush(organizationId = '', memberId = ''): void {
  quietly(() => dispatch('onTagsWithAlias', organizationId, memberId))
}

export const restoreDownloads = (): void => quietly(() => dispatch('getDBDownloadInfo'))
