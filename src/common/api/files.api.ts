import { idPath, servicePath } from '@/common/api/paths'
import { FORM_TYPE } from '@/common/request/body'
import { http } from '@/common/request/http'
import { useSysStore } from '@/common/stores/sys/sys.store'
import { courseAPI } from './course.api'
import { sysAPI } from './sysPaths'

/** A file as the platform keeps it. */
export interface StoredFile {
  id: string
  path: string
  filename?: string
  extention?: string
  contentType?: string
  /** Bytes. */
  size?: number
  configId?: string
  cloudConfigId?: string
  /** 0 and 3: can't be converted for viewing, 2: is being converted. */
  translateFlag?: number
  /** The file that a document was converted to. */
  translateId?: string
  [field: string]: unknown
}

export const getFileInfo = (id: string): Promise<StoredFile> => http.get(`${sysAPI().getFileInfo}/${idPath(id)}`)
/** `ids` joined by commas. */
export const getFileArr = (ids: string): Promise<StoredFile[]> => http.get(sysAPI().getFileArr, { params: { ids } })

/** A fresh token for a file's playlist. */
export const createM3u8Token = async (params: { attachmentId: string }, useCloudFile: boolean): Promise<string> => {
  const answer = await http.get<string | { token?: string }>(
    useCloudFile ? sysAPI().createM3u8Token : courseAPI().createM3u8Token,
    { params },
  )
  // The cloud store says in a record whether the member may stream.
  return typeof answer === 'object' ? (answer.token ?? '') : String(answer)
}

/** Where a document lies enciphered. */
export const getEncryptedFile = (params: {
  id: string
}): Promise<{ configId?: string; url: string; encryption?: number }> =>
  http.get(servicePath('human/file/encryption-url'), { params })
/** The page that shows a sheet; other documents come as text, or not at all. */
export const getSheetAddress = (params: { id: string }): Promise<{ url?: string; body?: string } | string | null> =>
  http.get(sysAPI().getDownEncodeAuth, { params })

/** Stores a cut picture, given as a data address. */
export function uploadFileByBase64(body: { image: string }): Promise<{ path: string; imgId: string }> {
  const isCloud = useSysStore().cloudFileOpenFlag
  return http.post(
    isCloud ? servicePath('tools-center/file/cloud/cropper-upload') : servicePath('system/file/cropper-upload'),
    isCloud ? { ...body, parseFlag: true } : body,
    { headers: { 'Content-Type': FORM_TYPE } },
  )
}
