import { describeFile } from '@/components/forms/UploaderH5/attachedFile'

export const ARCHIVE = 4
export const OTHER = 10
/** How the service counts documents, pictures, sound, films and books as attachments; viewers count alike. */
const ATTACHMENTS: Readonly<Record<number, number | undefined>> = { 1: 1, 2: 2, 3: 5, 4: 6, 5: 7 }

/** What a file is, as an attachment and by its content. Any of several endings counts: "a.pdf.zip" is a document. */
export function kindOfFile(name: string): { attachmentType: number; contentType: number } {
  const endings = name.toLowerCase().split('.').slice(1)
  const contentType = Math.min(OTHER, ...endings.map((ending) => describeFile(`.${ending}`).kind))
  const isArchive = contentType > 2 && endings.some((ending) => ['zip', 'rar'].includes(ending))
  return { attachmentType: isArchive ? ARCHIVE : (ATTACHMENTS[contentType] ?? OTHER), contentType }
}
