/*
 * Asks for file previews and downloads, from the platform's own service or the low-code gateway,
 * whichever `inService` picks for the current page.
 */
import { idPath } from '@/common/api/paths'
import { http, type HttpResponse } from '@/common/request/http'
import type { FileData } from './fileAddresses'
import { companyId, inService, ofPage } from './lowCodeService'

/**
 * Both parts are optional, so a caller has to check which one came.
 */
export interface PreviewAnswer {
  attachment?: FileData
  attachmentDetail?: { source: FileData; convertList?: FileData[] }
}

/**
 * Path and company are worked out anew with each call; the page header is sent only if a page id
 * is given.
 */
export const askPreview = (ids: string, outerPageId?: string): Promise<PreviewAnswer[] | undefined> =>
  http.get(inService('system/paas/file-cloud/preview', 'paas-mgr/file-cloud/preview'), {
    params: { ids, companyId: companyId() },
    ...ofPage(outerPageId),
  })

/** Resolves with the whole response: `data` is the file. */
export const getDownload = ({ query: { id } }: { query: { id: string } }): Promise<HttpResponse<Blob>> =>
  http.request({
    url: inService('system/file-cloud/download/', 'paas-mgr/file-cloud/download/') + idPath(id),
    dataType: 'blob',
  })
