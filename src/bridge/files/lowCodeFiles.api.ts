import { idPath } from '@/common/api/paths'
import { dispatch, type Actions } from '@/common/dispatch'
import { toast } from '@/common/feedback/feedback'
import { t } from '@/common/i18n/i18n'
import { currentPage } from '@/common/navigation/navigation'
import { saveFile } from '@/common/platform/saveFile'
import { http, type HttpResponse } from '@/common/request/http'
import { root } from '@/common/root'
import { getLearnPlatform } from '@/common/session/session'
import { isCloudFileOpen } from '@/common/settings/addresses'
import { edition, getLocalBackendUrl, joinUrl, settings, urlRoot } from '@/common/settings/settings'
import { readText } from '@/common/stored'
import type { FilePreviewEntry } from '@/contracts/files'
import { type FileData, formatFilePath } from './fileAddresses'
import { beforeScope, idsOfFile } from './fileFacts'

/* Files of low-code records: which service keeps them for the page that stands, what is known of them, how they are fetched. */

const WORKFLOW_PAGES = [
  '/workflow/extendFlow',
  '/workflow/businessportal',
  '/workflow/student-terminal-workflow',
  '/workflow/student-terminal-flowform',
  '/workflow/flowform',
  'useType=personal',
  '/workflow/flowRecord',
  '/workflow/flowChart',
  '/workflow-next/originFlow',
  '/workflow-next/design/businessSimplify',
]

/** Which of the platform's services the current page belongs to; an ordinary page of the app to none. */
export function runtimeEnv(): 'paas' | 'saas' | undefined {
  const { href } = location
  if (/\/(website|paasrend)\//.test(href)) return href.includes('permitEnable=0') ? 'paas' : 'saas'
  return WORKFLOW_PAGES.some((part) => href.includes(part)) ? 'saas' : undefined
}

export const companyId = (): string => root.global.currentUser?.rootOrganization?.id ?? getLearnPlatform().companyId
/**
 * Only the designer's test views ask its own services. All other pages ask the company's, wherever they stand: on "me", or
 * behind the page that the member looks at meanwhile.
 */
export const inService = (saas: string, lowCode: string): string =>
  runtimeEnv() === 'paas' ? `gwapi/v1/${lowCode}` : urlRoot + saas
/** Tells the service which page the file belongs to. */
export const ofPage = (pageId?: string) => (pageId ? { headers: { pageId } } : {})

export interface PreviewAnswer {
  attachment?: FileData
  attachmentDetail?: { source: FileData; convertList?: FileData[] }
}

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

const withTextIds = (file: FileData) => ({
  ...file,
  ...(file.id !== undefined && { id: String(file.id) }),
  ...(file.businessId !== undefined && { businessId: String(file.businessId) }),
})

export const formatPaasFileCloudPreview = (answers: unknown): FilePreviewEntry[] =>
  (Array.isArray(answers) ? (answers as PreviewAnswer[]) : []).flatMap(({ attachment, attachmentDetail }) => {
    if (attachment) return [{ source: { ...attachment }, convertList: [] }]
    return attachmentDetail
      ? [
          {
            source: withTextIds(attachmentDetail.source),
            convertList: (attachmentDetail.convertList ?? []).map(withTextIds),
          },
        ]
      : []
  })

export const getFilePreviewList: Actions['getFilePreviewList'] = async (ids, outerPageId) => {
  if (!ids) return []
  // The classic store shows a file by its id.
  if (!isCloudFileOpen()) return ids.split(',').map((id) => ({ source: { id }, convertList: [] }))
  try {
    return formatPaasFileCloudPreview(await askPreview(ids, outerPageId))
  } catch (error) {
    console.warn('files of the record', error)
    return []
  }
}

export const getTipsTexts = () => ({ isDownload: t('mrl.213497529155850240'), downloadFailed: t('mrl.202435') })

/** Saves a stored file through the browser. */
export async function downloadCloudFile(id: string, filename: string): Promise<void> {
  const tips = getTipsTexts()
  toast(tips.isDownload, { duration: 0 })
  try {
    const { data } = await getDownload({ query: { id } })
    if (!data?.size) throw new Error('an empty answer')
    saveFile(data, filename)
    toast(tips.isDownload, { duration: 1 }) // takes the notice away
  } catch (error) {
    console.warn('download', error)
    toast(tips.downloadFailed)
  }
}

/** Fetches a stored file to the phone: containers save nothing that a page holds. */
export async function downloadToPhone({ id, ...file }: FileData & { id: string }): Promise<void> {
  const { cloudConfigId: configId, path, size } = await dispatch('getFileInfo', id)
  await dispatch('simpleDownload', {
    url: formatFilePath({ ...file, id, path: file.path ?? path, configId }),
    userId: settings().global.SIMPLA_DOWNLOAD_DIR,
    size: file.size ?? size,
  })
}

/** Gives each row the address of the picture that its `img` (JSON text of a file) names. */
export async function fillListImageUrls(rows: { img?: string; imgUrl?: string }[]): Promise<void> {
  const pictures = rows.map((row) => ({ row, id: readText<FileData>(row.img, {}).id })).filter(({ id }) => id)
  if (!pictures.length || /designer$/.test(String(currentPage().name))) return
  const answers = await askPreview(pictures.map(({ id }) => id).join(','))
  if (!Array.isArray(answers)) return
  for (const answer of answers) {
    const [entry] = formatPaasFileCloudPreview([answer])
    for (const { row, id } of pictures)
      if (entry && idsOfFile(entry.source).includes(beforeScope(id))) row.imgUrl = formatFilePath(entry.source)
  }
}

// The service offers these, too; no page asks for them yet.

/** Address for a download outside the app. The host is the low-code platform's, where the edition names one. */
export function getDownLoadUrl(
  { query: { id } }: { query: { id: string } },
  flavour: () => string | undefined,
  basePath: () => string,
  outerPageId = '',
): string {
  const path = `${basePath()}/${flavour() === 'saas' ? 'tools-center' : 'paas-mgr'}/file-cloud/download/${encodeURIComponent(id)}`
  return `${joinUrl(edition('lowCodeHost', getLocalBackendUrl()), path)}?${new URLSearchParams({ outerPageId, responseType: 'blob' })}`
}
