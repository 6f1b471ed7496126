import { markupRules, type MarkupRules } from '@/common/html/rules'
import { setFullImgUrl } from '@/common/html/setFullImgUrl'
import { xssFilter } from '@/common/html/xssFilter'

const { content } = markupRules
/** Rich text with bookmarks: their fields keep what makes them one. */
const rules: MarkupRules = {
  ...content,
  tags: [...content.tags, 's'],
  own: {
    ...content.own,
    input: [...content.attributes!, 'data-time', 'value', 'placeholder', 'disabled', 'maxlength'],
    li: [...content.attributes!, 'data-list'],
  },
}

/** A note as it may go into a page or the editor. */
export const noteMarkup = (html?: string | null): string => setFullImgUrl(xssFilter(html, 'custom', rules))
