import { getToken } from '@/common/platform/token'
import { useLoginStore } from '@/common/stores/login/login.store'

/** The resource platform takes the member in by a token. It is filled in where the page is opened, never before: addresses are kept, shared and logged. */
export const withToken = (url: string): string => url.replace('{token}', () => encodeURIComponent(getToken(useLoginStore().authorization) ?? ''))

export const withTimeStamp = (url: string, now = Date.now()): string => `${url}${url.includes('?') ? '&' : '?'}timeStamp=${now}`

export const isSheet = (fileType = ''): boolean => ['xlsx', 'xls'].includes(fileType)
