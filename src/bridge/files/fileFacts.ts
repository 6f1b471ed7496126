import { clock } from '@/common/format/durations'
import { bytesToSize } from '@/common/format/numbers'
import { concatFilePath, type FileData } from './fileAddresses'

/** Number of each kind of file, by its endings; what isn't listed is 10. */
const KINDS: [kind: number, endings: string][] = [
  [1, 'doc docx ppt pptx pdf txt text xls xlsx csv'],
  [2, 'jpg jpeg png webp gif bmp'],
  [4, 'rar zip'],
  [5, 'mp3'],
  [6, 'mp4 mpg mpeg mpe avi rm 3gp rmvb wmv mov mkv h5 scorm1.2 m4v flv'],
  [7, 'epub'],
]
const OTHER = 10

/** 1 document, 2 picture, 4 archive, 5 sound, 6 video, 7 e-book, 10 other. */
export const mapFileTypes = (extension = ''): number =>
  KINDS.find(([, endings]) => endings.split(' ').includes(extension.toLowerCase()))?.[0] ?? OTHER

const endingOf = (filename = '') => /\.([^.]+)$/.exec(filename)?.[1] ?? ''

/** Files in several scopes may bear the same id; what stands before "_" names the stored file. */
export const beforeScope = (id: unknown): string => String(id).split('_')[0]!
const concatIdAndScopeType = ({ id, scopeType }: FileData) =>
  scopeType === undefined || scopeType === null ? id : `${id}_${scopeType}`

/** What was looked up answers to its own id, or to that of what it belongs to: both may be what was asked for. */
export const idsOfFile = ({ id, businessId }: { id?: unknown; businessId?: unknown }): string[] =>
  [id, businessId].flatMap((one) => (one === undefined || one === null ? [] : beforeScope(one)))

/** Stored files as lists of attachments show them. */
export const formatFileData = (files?: readonly FileData[] | null) =>
  (files ?? []).map((file) => {
    const {
      companyId,
      scopeType,
      contentType,
      filename,
      extention = endingOf(file.filename),
      size,
      thumbPath,
      thumbnailPath,
      duration,
    } = file
    return {
      companyId,
      scopeType,
      contentType,
      filename,
      extention,
      id: concatIdAndScopeType(file),
      path: concatFilePath(file),
      size,
      thumbPath,
      type: mapFileTypes(extention),
      thumbnailPath,
      duration,
    }
  })

export const formatFileSize = bytesToSize

export const calculateTime = clock
