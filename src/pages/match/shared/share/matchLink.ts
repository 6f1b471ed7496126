import { convertShareUrlURL } from '@/common/settings/shareLinks'

/** The public address of a competition ("detail") or a work ("worksDetail"). */
export const matchLink = (page: 'detail' | 'worksDetail', id: string): string =>
  new URL(convertShareUrlURL(`#/match/${page}/${encodeURIComponent(id)}`), location.href).href
