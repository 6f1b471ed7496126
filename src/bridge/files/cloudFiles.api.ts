import { idPath, servicePath } from '@/common/api/paths'
import { sysAPI } from '@/common/api/sysPaths'
import type { Actions } from '@/common/dispatch'
import { http } from '@/common/request/http'
import type { CloudFileDescriptor, CloudFileQuery } from '@/contracts/files'

/** Files of the cloud store that belong to a course. */
export const coursePaths = () => ({
  appDownloaNew: servicePath('course-study/file-cloud/app-download'),
  isCloudFile: servicePath('course-study/file-cloud/is-cloud-file'),
})

const ask = (path: string, params: object): Promise<CloudFileDescriptor> => http.get(path, { params })

export const getCloudFilePreview = (query: CloudFileQuery) => ask(sysAPI().fileCloudPreview, query)
export const getCloudFilePreviewWithNoAuth = (query: CloudFileQuery & { companyId: string }) =>
  ask(sysAPI().fileCloudPreviewWithNoAuth, query)
export const getCloudFileDownload = (query: CloudFileQuery) => ask(sysAPI().cloudFileDownload, query)
export const getCourseCloudFileDownload = (query: CloudFileQuery) => ask(coursePaths().appDownloaNew, query)

export const getCloudFileInfo = (attachmentId: string) => ask(`${sysAPI().checkFileInfo}/${idPath(attachmentId)}`, {})

export const getSizeAndM3u8Token: Actions['getSizeAndM3u8Token'] = async ({ attachmentId }) => {
  try {
    return { ...(await getCloudFileInfo(attachmentId)) }
  } catch (error) {
    console.warn('生成m3u8token error:', error)
    return undefined
  }
}

// The service offers these, too; no page asks for them yet.

/** Whether a course's file lies in the cloud store. */
export const checkCloudFile = (attachmentId: string): Promise<unknown> =>
  http.get(coursePaths().isCloudFile, { params: { attachmentId } })

/** Whether the member may stream a video. */
export const checkVideoToken = (params: { attachmentId: string }): Promise<boolean> =>
  http.get(sysAPI().createM3u8Token, { params }).then(
    () => true,
    () => false,
  )
