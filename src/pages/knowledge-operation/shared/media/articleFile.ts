import { documentAddress } from '@/components/study/documents/documentAddress'
import { fileAddress } from '@/components/study/documents/fileAddress'
import { videoAddress } from '@/components/study/documents/videoAddress'
import { MEDIA, type Article } from '../knowledge.types'

export type FileKind = 'word' | 'sheet' | 'slides' | 'text' | 'pdf' | 'picture' | 'archive' | 'sound' | 'video' | 'book'

const KINDS: Record<string, FileKind> = {
  ...{ doc: 'word', docx: 'word', xls: 'sheet', xlsx: 'sheet', html: 'sheet', htm: 'sheet' },
  ...{ ppt: 'slides', pptx: 'slides', txt: 'text', pdf: 'pdf' },
  ...{ jpg: 'picture', jpeg: 'picture', png: 'picture', gif: 'picture', webp: 'picture' },
  ...{ zip: 'archive', rar: 'archive', mp3: 'sound', mp4: 'video', mov: 'video', epub: 'book' },
}
const extensionOf = (path = ''): string => /\.([a-z0-9]+)$/i.exec(path.split(/[?#]/)[0]!)?.[1]?.toLowerCase() ?? ''
/** Told by the end of the path alone: folders may bear any name. */
export const fileKind = (path?: string): FileKind | undefined => KINDS[extensionOf(path)]
export const articleKind = ({ attachmentPath, sourcePath }: Article): FileKind | undefined =>
  fileKind(attachmentPath || sourcePath)

/** Sounds and videos have to be said to be open, all else to be locked. */
export const isLocked = ({ type, isSubscribed }: Article): boolean =>
  type === MEDIA ? !Number(isSubscribed ?? 0) : Number(isSubscribed ?? 1) === 0

/** Icons that stand in for a missing cover. */
const ICONS: Partial<Record<FileKind, string>> = { sound: 'audio', video: 'video', picture: 'picture', book: 'book' }
export const kindIcon = (kind?: FileKind): string => `icon-com-${(kind && ICONS[kind]) || 'file'}`

/**
 * Where an article's file opens. Of a locked one this is the trial part, or nothing: the whole file is never asked for.
 * An address may hold the member's own token: it is used here and kept nowhere.
 */
export async function articleFile(article: Article): Promise<{ url: string; size?: number } | undefined> {
  const id = isLocked(article) ? article.partAttachmentId : article.attachmentId
  if (!id) return undefined
  const path = isLocked(article) ? article.partAttachmentPath : article.attachmentPath || article.sourcePath
  const kind = fileKind(path)
  if (kind === 'video') return videoAddress(id)
  if (kind === 'sheet' || kind === 'sound' || kind === 'picture' || kind === 'book') return fileAddress(id)
  return { url: await documentAddress({ id, fileType: extensionOf(path) }) }
}
