import { rootPath } from '@/common/settings/addresses'

const icon = (name: string) => rootPath(`/engine/images/knowledge-types/${name}.svg`)

const BY_CODE: Record<string, string> = {
  0: 'video',
  1: 'audio',
  2: 'word',
  3: 'pdf',
  4: 'excel',
  5: 'ppt',
  6: 'epub',
  7: 'text',
  9: 'package',
  10: 'picture',
  11: 'package',
}
const BY_WORD: Record<string, string> = {
  mp3: 'audio',
  excel: 'excel',
  xlsx: 'excel',
  mp4: 'video',
  pdf: 'pdf',
  doc: 'word',
  word: 'word',
  ppt: 'ppt',
  epub: 'epub',
  h5: 'web',
  zip: 'package',
  txt: 'text',
  other: 'other',
}

/** Icon of a piece of knowledge by its type code. */
export const getKnowledgeType = (code?: number | string | null): string => icon(BY_CODE[code ?? ''] ?? 'other')

/** Icons by the word that files are filed under. */
export const knowledgeType = (): Record<string, string> =>
  Object.fromEntries(Object.entries(BY_WORD).map(([word, name]) => [word, icon(name)]))

/** Words that the table lacks count as a package where `isPackage` says so. */
export const getTypeFile = (word: string, isPackage?: unknown): string =>
  icon(BY_WORD[word] ?? (isPackage ? 'package' : 'other'))
