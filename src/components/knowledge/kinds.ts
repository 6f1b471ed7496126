/** Kinds of files in the knowledge base, by the numbers of the service. */
export const VIDEO = 0
export const SOUND = 1
export const PDF = 3
export const SHEET = 4
export const BOOK = 6
export const OTHER = 8
export const PACKAGE = 9
export const PICTURE = 10
export const ONLY_COMPUTERS = 11

/** What is read as the PDF that it was converted into. */
export const isDocument = (kind: number): boolean => [2, PDF, SHEET, 5, 7, OTHER].includes(kind)
/** Packages run on the server, and can't be taken along. */
export const isFile = (kind: number): boolean => kind <= OTHER || kind === PICTURE

const COVERS = ['mp4', 'mp3', 'word', 'pdf', 'excel', 'ppt', 'epub', 'txt']
/** Kind of the default picture. Without a `fileType` the service doesn't know what the file is. */
export function coverKind({ type, fileType }: { type: number; fileType?: number }): string {
  if (type === PICTURE) return 'cover_img'
  return fileType === undefined || fileType === null ? 'cover_wps' : `cover_${COVERS[type] ?? 'other'}`
}
