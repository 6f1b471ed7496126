import type { PackageFile } from '../../shared/packages.api'

const DOCUMENT = ['doc', 'docx', 'xls', 'xlsx', 'ppt', 'pptx', 'txt', 'pdf']
/** Endings, and how the service counts such a file as an attachment and by its content. */
const KINDS: readonly (readonly [endings: string[], attachmentType: number, contentType: number])[] = [
  [DOCUMENT, 1, 1],
  [['jpg', 'jpeg', 'png', 'gif'], 2, 2],
  [['zip', 'rar'], 4, 10],
  [['mp3'], 5, 3],
  [['mp4'], 6, 4],
  [['epub'], 7, 5],
]

/** Any of several endings counts, in this order: "a.pdf.zip" is a document. */
export function kindOfFile(name: string): { attachmentType: number; contentType: number } {
  const endings = name.toLowerCase().split('.').slice(1)
  const [, attachmentType = 10, contentType = 10] =
    KINDS.find(([words]) => words.some((word) => endings.includes(word))) ?? []
  return { attachmentType, contentType }
}

export const toAttachment = (
  { id, filename }: { id: string; filename: string },
  count: number,
  pushId = '',
): PackageFile => ({ name: filename, pushId, attachmentId: id, ...kindOfFile(filename), sequence: count + 1 })
export const numbered = <T extends object>(list: readonly T[]): (T & { sequence: number })[] =>
  list.map((item, at) => ({ ...item, sequence: at + 1 }))
