import { getSheetAddress } from '@/common/api/files.api'
import { dispatch } from '@/common/dispatch'
import { refusal } from '@/common/feedback/refusal'
import { getResourceUrl, handlePath, isCloudFileOpen } from '@/common/settings/addresses'
import { useSysStore } from '@/common/stores/sys/sys.store'
import { documentAddress } from '@/components/study/documents/documentAddress'
import { fileAddress } from '@/components/study/documents/fileAddress'
import { loadPdfAhead } from '@/components/study/pdf/loadAhead'
import { videoAddress } from '@/components/study/documents/videoAddress'
import { BOOK, PICTURE, SHEET, SOUND, VIDEO } from '@/components/knowledge/kinds'
import type { KnowledgeInfo } from '@/contracts/knowledge'

export type Viewer = 'video' | 'sound' | 'picture' | 'book' | 'document' | 'sheet'
/** Where an item's file is viewed, and by what. */
export interface OpenedFile {
  viewer: Viewer
  url: string
  /** Bytes. */
  size?: number
  encryption?: number
  /** A document that came as Base64 text. */
  body?: string
}

const CONVERTED = 1
/** A cloud store names no converted copy: it shows one by the id of the file itself. */
async function openDocument(resourceId: string): Promise<OpenedFile> {
  loadPdfAhead()
  const { extention = '', translateId, translateFlag = CONVERTED } = await dispatch('getFileInfo', resourceId)
  const isPdf = extention.toLowerCase() === 'pdf'
  if (!isPdf && !translateId && translateFlag !== CONVERTED) throw refusal('mrl.knowledge.noPreview')
  const id = isPdf || !translateId ? resourceId : translateId
  if (isCloudFileOpen() || useSysStore().settingData.secureFileSwitch !== 1)
    return { viewer: 'document', url: await documentAddress({ id }) }
  const { configId, url, encryption } = await dispatch('getDocEncryPtionUrl', { id })
  return { viewer: 'document', url: getResourceUrl(configId, 'viewUrl', url), encryption }
}

/** The company says how a sheet may be read: as a web page, as a document, or not at all. */
async function openSheet(resourceId: string): Promise<OpenedFile> {
  const answer = await getSheetAddress({ id: resourceId })
  if (!answer) throw refusal('mrl.knowledge.noPreview')
  if (typeof answer === 'string') return { viewer: 'document', url: '', body: answer }
  if (answer.url) return { viewer: 'sheet', url: handlePath(answer.url) }
  return answer.body ? { viewer: 'document', url: '', body: answer.body } : openDocument(resourceId)
}

const MEDIA: Partial<Record<number, Viewer>> = { [SOUND]: 'sound', [PICTURE]: 'picture', [BOOK]: 'book' }

export async function openFile({ id, type, resourceId }: KnowledgeInfo): Promise<OpenedFile> {
  if (type === VIDEO) return { viewer: 'video', ...(await videoAddress(resourceId, { businessId: id })) }
  const viewer = MEDIA[type]
  if (viewer) {
    const { url, size } = await fileAddress(resourceId)
    return { viewer, url, size }
  }
  return type === SHEET ? openSheet(resourceId) : openDocument(resourceId)
}
