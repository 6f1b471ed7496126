import { formatFileSize, mapFileTypes } from '@/bridge/preview/fileRecords'
import { t } from '@/common/i18n/i18n'

/** A file that stands with a step of a process. */
export interface ApprovalAttachment {
  /** May carry its scope after "_". */
  id: string
  filename: string
  extention: string
  size?: number
  /** As the file store numbers kinds: 2 picture. */
  type: number
  path?: string
  thumbnailPath?: string
  [field: string]: unknown
}

export const beforeScope = (id: string): string => id.split('_')[0]!
const endingOf = (filename: string) => /\.([^.]+)$/.exec(filename)?.[1]?.toLowerCase() ?? ''

/** Whatever the file store or the phone's picker says of a file. */
export function asAttachment(record: Record<string, unknown>): ApprovalAttachment {
  const filename = String(record.filename ?? record.fileName ?? '')
  const extention = String(record.extention || endingOf(filename)).toLowerCase()
  return {
    ...record,
    id: String(record.id),
    filename,
    extention,
    type: mapFileTypes(extention),
    size: record.size === undefined ? undefined : Number(record.size),
  }
}
export const PICTURE = 2

const ENDINGS =
  'txt,png,jpg,jpeg,pdf,doc,docx,xls,xlsx,ppt,pptx,epub,zip,rar,mp3,mp4,mpg,mpeg,mpe,avi,rm,3gp,rmvb,wmv,mov,mkv,h5,flv'.split(
    ',',
  )
export const ACCEPT = 'text/*,image/*,video/*,application/*,audio/*'
const SIZE_LIMIT = 10 * 1024 ** 2
export const FILE_NUM = 9

/** Why a file isn't taken; nothing for one that is. */
export function checkFile({ name, size }: Pick<File, 'name' | 'size'>): string {
  if (size > SIZE_LIMIT) return `${t('mrl.258744394977513472')}${formatFileSize(SIZE_LIMIT)}!`
  if (!name.replace(/\.[^.]*$/, '').trim()) return `${t('mrl.291352832949489664')}!`
  return ENDINGS.includes(endingOf(name)) ? '' : t('mrl.tasks.kindRefused')
}

/** As many as there is room for, and each reason once. */
export function takeFiles<F extends Pick<File, 'name' | 'size'>>(
  files: readonly F[],
  count: number,
): { taken: F[]; reasons: string[] } {
  const reasons = new Set<string>()
  const taken: F[] = []
  for (const file of files) {
    const reason = count + taken.length >= FILE_NUM ? t('mrl.tasks.mostFiles', [FILE_NUM]) : checkFile(file)
    if (reason) reasons.add(reason)
    else taken.push(file)
  }
  return { taken, reasons: [...reasons] }
}
