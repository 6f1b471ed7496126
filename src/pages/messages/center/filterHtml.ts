import { xssFilter } from '@/common/html/xssFilter'

/** Marks of words may stay in a summary of two lines. */
const WORDS = ['b', 'strong', 'i', 'em', 'u', 'font', 'span']

/** A summary as it stands in a row: pictures, links and blocks leave only their words. The sanitiser has the last word. */
export function filterHtml(markup: string | null | undefined): string {
  const words = (markup ?? '')
    .replace(/<(?:br|\/(?:p|div|li|tr|h\d))\b[^>]*>/gi, ' ')
    .replace(/<\/?([a-z][\w-]*)\b[^>]*>/gi, (tag, name: string) => (WORDS.includes(name.toLowerCase()) ? tag : ''))
  return xssFilter(words, 'custom', { tags: WORDS, attributes: ['color'] })
}
