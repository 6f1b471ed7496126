import { xssFilter } from './xssFilter'

const NAMED: Record<string, string> = { lt: '<', gt: '>', amp: '&', nbsp: ' ', quot: '"', copy: '' }

/** Rich text of a configured block, whose markup may be stored as entities; the mode "not-decode" leaves those alone. */
export function echoX(html: unknown, mode?: 'not-decode'): string {
  if (typeof html !== 'string') return ''
  return xssFilter(mode === 'not-decode' ? html : decodeEntities(html), 'content')
}

/** Blanks come out plain, so that lines break; the copyright sign is dropped. Real tags keep their entities. */
const decodeEntities = (text: string): string =>
  text.replace(
    /<\/?[a-zA-Z][^<>]*>|&(?:#(\d{1,7})|(lt|gt|amp|nbsp|quot|copy));/g,
    (found, code?: string, name?: string) => {
      if (name) return NAMED[name] ?? found
      if (code === '160') return ' '
      return code && Number(code) <= 0x10ffff ? String.fromCodePoint(Number(code)) : found
    },
  )
