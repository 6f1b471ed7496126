/*
 * Turns an item of the knowledge base into a record for the list of downloads. The file is looked
 * up in the cloud or in the own store, depending on the settings, and both ways end in the same
 * three fields. Only then is it decided whether a phone can open it.
 */
import { memberId } from '@/common/identity/memberId'
import { dispatch } from '@/common/dispatch'
import { refusal } from '@/common/feedback/refusal'
import { getCloudFilePreUrl, getResourceUrl, isCloudFileOpen } from '@/common/settings/addresses'
import { settings } from '@/common/settings/site'
import { downloadKey } from '@/common/stores/download/download.store'
import type { NewDownload } from '@/contracts/downloads'
import type { KnowledgeInfo } from '@/contracts/knowledge'
import { isDocument, PDF } from './kinds'
import './ownTexts'

type File = Pick<NewDownload, 'url' | 'extention' | 'total'>

/** Key of an item's file in the list of downloads. */
export const keyOf = ({ id, resourceId }: Pick<KnowledgeInfo, 'id' | 'resourceId'>): string =>
  downloadKey({ type: settings().dl.dlknowledge, parentId: memberId() + id, childId: resourceId })

async function inCloud({ id, type: kind }: KnowledgeInfo): Promise<File> {
  const file = await dispatch('getCloudFileDownload', { id, supportBase64Txt: 0 })
  const { extention, type, size: total } = file
  return { url: getCloudFilePreUrl(file), extention: isDocument(kind) && kind !== PDF ? extention : type, total }
}

/** Documents are loaded as what phones can read: the copy that they were converted into. */
async function inStore({ resourceId, type: kind }: KnowledgeInfo): Promise<File> {
  const uploaded = await dispatch('getFileInfo', resourceId)
  const hasCopy = isDocument(kind) && kind !== PDF && uploaded.translateId
  const { configId, path, size: total } = hasCopy ? await dispatch('getFileInfo', uploaded.translateId!) : uploaded
  // Address and size are the copy's, the extension stays that of the upload: an xlsx with a
  // converted copy passes `opensOnPhone` by the .pdf in its address.
  return { url: getResourceUrl(configId, 'viewUrl', path), extention: uploaded.extention, total }
}

/** Phones read documents as PDF only: any other copy would lie there for nothing. */
export const opensOnPhone = (kind: number, { url = '', extention = '' }: File): boolean =>
  !isDocument(kind) || /\.pdf(\?|$)/i.test(url) || extention.toLowerCase() === 'pdf'

/** What the list of downloads takes. */
export async function findDownload(knowledge: KnowledgeInfo): Promise<NewDownload> {
  const { id, resourceId, name } = knowledge
  // Read before the waiting begins: the record belongs to the member who asked, even if another
  // one has signed in by the time the file is found.
  const userId = memberId()
  const file = await (isCloudFileOpen() ? inCloud(knowledge) : inStore(knowledge))
  if (!file.url) throw new Error(`${id} has no address to load it from`)
  if (!opensOnPhone(knowledge.type, file)) throw refusal('mrl.knowledge.onlyOnline')
  // `id` is put together like the `parentId` in `keyOf`, member first; the two must stay alike for
  // the key to find this download.
  return { ...file, id: userId + id, resourceId, parentName: name, childName: name, userId }
}
