/** A file as forms and messages hold it: each names its id and its name in its own way. */
export interface AttachedFile {
  attachmentId?: string
  id?: string
  fileName?: string
  filename?: string
  name?: string
  /** Bytes. */
  size?: number
  /** Of the upload. */
  percent?: number
  [field: string]: unknown
}

/** 1 document, 2 picture, 3 sound, 4 video, 5 e-book, 11 nothing that can be shown. */
export type FileKind = 1 | 2 | 3 | 4 | 5 | 11

/** Endings of each cover, the covers by kind. */
const ENDINGS: [kind: FileKind, cover: string, endings: string][] = [
  [1, 'cover_pdf', 'pdf'],
  [1, 'cover_word', 'doc docx rtf'],
  [1, 'cover_excel', 'xls xlsx csv'],
  [1, 'cover_ppt', 'ppt pptx pps ppsx'],
  [1, 'cover_wps', 'wps et dps'],
  [1, 'cover_txt', 'txt'],
  [2, 'cover_img', 'jpg jpeg png gif bmp webp'],
  [3, 'cover_mp3', 'mp3 m4a wav aac amr wma'],
  [4, 'cover_mp4', 'mp4 mov m4v avi wmv flv mkv rmvb 3gp'],
  [5, 'cover_epub', 'epub'],
]

/** What a file is, by the ending of its name, and which picture stands for it. */
export function describeFile(name: string): { kind: FileKind; cover: string } {
  const ending = /\.([^.]+)$/.exec(name)?.[1]?.toLowerCase() ?? ''
  const [kind, cover] = ENDINGS.find(([, , endings]) => endings.split(' ').includes(ending)) ?? [11, 'cover_zip']
  return { kind: kind as FileKind, cover: cover as string }
}

export const nameOf = ({ fileName, filename, name }: AttachedFile): string => fileName || filename || name || ''
export const idOf = ({ attachmentId, id }: AttachedFile): string => attachmentId || id || ''
