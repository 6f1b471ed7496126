/*
 * Filters the coach's markup and writes it into the given tree node, which is changed in place.
 */
import { plainText } from '@/common/html/markupText'
import { xssFilter } from '@/common/html/xssFilter'
import type { DocumentGuideNode } from './guideTree'

/** What the coach says about a part. */
export function takeGuidance(node: DocumentGuideNode, markup = ''): void {
  const content = xssFilter(markup, 'members')
  // The text is derived from the filtered markup, not the raw one. Without markup the node still
  // counts as loaded.
  Object.assign(node, { content, pureContent: plainText(content).trim(), isLoadedContent: true })
}
