import { idPath } from '@/common/api/paths'
import { getToken } from '@/common/platform/token'
import { getLearnPlatform } from '@/common/identity/localUser'
import { useLoginStore } from '@/common/stores/login/login.store'
import { getLocalBackendUrl, joinUrl, urlRoot } from './settings'

const addressOf = (path: string, query: Record<string, string>) =>
  `${joinUrl(getLocalBackendUrl(), urlRoot)}${path}?${new URLSearchParams(query)}`

/** Where a viewer loads a stored file by its id. Viewers send no headers, so the token travels in the address. */
export const getFilePreviewUrl = (id: string): string =>
  addressOf(`human/file/preview/${idPath(id)}`, {
    access_token: getToken(useLoginStore().authorization) ?? '',
  })

/** The same for visitors of the guest preview. */
export const getFilePreviewUrlForReview = (id: string): string =>
  addressOf(`human/file/preview-with-no-auth/${idPath(id)}`, { companyId: getLearnPlatform().companyId })
