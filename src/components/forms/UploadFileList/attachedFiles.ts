import { formatFileSize, mapFileTypes } from '@/bridge/files/fileFacts'
import { t } from '@/common/i18n/i18n'
import './ownTexts'

/** A file as it stands with a step of a process or in a field of a form. */
export interface StoredAttachment {
  /** May carry its scope after "_". */
  id: string
  filename: string
  extention: string
  size?: number
  /** As the file store numbers kinds: 2 picture, 6 video. */
  type: number
  path?: string
  thumbnailPath?: string
  /** Milliseconds. */
  duration?: number
  [field: string]: unknown
}
export const PICTURE = 2
export const VIDEO = 6

export const endingOf = (filename: string): string => /\.([^.]+)$/.exec(filename)?.[1]?.toLowerCase() ?? ''

/** Whatever the file store or the phone's picker says of a file. */
export function asAttachment(record: Record<string, unknown>): StoredAttachment {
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

type Checked = Pick<File, 'name' | 'size'>
/** What a list of files takes. */
export interface UploadLimits {
  /** How many files. */
  most: number
  /** What the file dialog offers. */
  accept?: string
  /** Why a file isn't taken; nothing for one that is. */
  check?: (file: Checked) => string
  /** In place of the usual words when there are too many. */
  tooMany?: string
}

const LONGEST_NAME = 100
/** Names that lists of files can't hold. */
export function nameFault(name: string): string {
  if (/[[\],]/.test(name)) return t('mrl.upload.specialSigns')
  if (name.length > LONGEST_NAME) return t('mrl.upload.nameTooLong', [LONGEST_NAME])
  return name.replace(/\.[^.]*$/, '').trim() ? '' : t('mrl.337842925281087488')
}
export const kindFault = (): string => t('mrl.upload.kindRefused')
export const sizeFault = (size: number, limit: number): string =>
  size > limit ? t('mrl.upload.most', [formatFileSize(limit)]) : ''

/** As many as there is room for, and each reason once. */
export function takeFiles<F extends Checked>(
  files: readonly F[],
  count: number,
  { most, check = () => '', tooMany = t('mrl.upload.mostFiles', [most]) }: UploadLimits,
): { taken: F[]; reasons: string[] } {
  const reasons = new Set<string>()
  const taken: F[] = []
  for (const file of files) {
    const reason = count + taken.length >= most ? tooMany : check(file)
    if (reason) reasons.add(reason)
    else taken.push(file)
  }
  return { taken, reasons: [...reasons] }
}
