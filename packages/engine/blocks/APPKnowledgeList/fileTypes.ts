import { t } from '@/common/i18n/i18n'
import type { Named } from '../../api/courseStudy.types'

/** Kinds of file by the code of the service; the empty one is all. */
const TYPES: [id: string, name: string][] = [
  ['', 'mrl.105043'],
  ['2', 'Word'],
  ['4', 'Excel'],
  ['5', 'PPT'],
  ['3', 'PDF'],
  ['1', 'MP3'],
  ['0', 'MP4'],
  ['9', 'H5'],
  ['10', 'mrl.105235'],
  ['8', 'mrl.105089'],
]
export const fileTypes = (): Named[] =>
  TYPES.map(([id, name]) => ({ id, name: name.startsWith('mrl.') ? t(name) : name }))
