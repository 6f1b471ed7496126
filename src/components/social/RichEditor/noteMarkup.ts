import { markupRules } from '@/common/html/rules'
import { xssFilter } from '@/common/html/xssFilter'

/** A note with its bookmarks, as it may go into a page or the editor. */
export const noteMarkup = (html?: string | null): string => xssFilter(html, 'custom', markupRules.notes)
