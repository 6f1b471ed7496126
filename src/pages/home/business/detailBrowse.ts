import { readText } from '@/common/stored'
import type { DetailBrowse } from '@/common/stores/home/home.store'

const KINDS = { 1: 'course', 2: 'subject', 3: 'train', 4: 'skill' } as const

/** Which details guests may open, from a JSON list of codes. */
export function detailBrowse(text?: string): DetailBrowse {
  const codes = readText<unknown>(text, [])
  return Object.fromEntries(
    (Array.isArray(codes) ? codes : []).flatMap((code: keyof typeof KINDS) =>
      KINDS[code] ? [[KINDS[code], true]] : [],
    ),
  )
}
