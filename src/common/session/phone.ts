import { dispatch } from '@/common/dispatch'
import { hasContainer } from '@/common/platform/container'

/** What the phone does beside the session: nothing waits for it, and a browser has none of it. */
const quietly = (call: () => Promise<unknown>) => {
  if (hasContainer()) call().catch((error: unknown) => console.warn('phone', error))
}

/** The container writes local storage down at once: the phone may end the app any time. */
export const saveNativeCache = (): void => quietly(() => dispatch('startPlugin', 'storageSaveNativeCache'))

export function tagPush(organizationId = '', memberId = ''): void {
  quietly(() => dispatch('onTagsWithAlias', organizationId, memberId))
}

export const restoreDownloads = (): void => quietly(() => dispatch('getDBDownloadInfo'))
