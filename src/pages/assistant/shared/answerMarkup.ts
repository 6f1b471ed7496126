import MarkdownIt from 'markdown-it'
import { markupRules, type MarkupRules } from '@/common/html/rules'
import { xssFilter } from '@/common/html/xssFilter'

// Tables are what the rest of the extended syntax is left out for: models write them.
const markdown = new MarkdownIt({ html: true, breaks: true }).disable('strikethrough')

/** What models write repeats what members have written. A list that goes on after a paragraph keeps its number. */
const rules: MarkupRules = {
  ...markupRules.members,
  ownFilesOnly: true,
  own: { ...markupRules.members.own, ol: [...(markupRules.members.attributes ?? []), 'start'] },
}

/**
 * Turns an answer into cleaned markup, a piece for each paragraph, list or table. While it grows, only its last pieces
 * differ from those before, so only they are cleaned and drawn anew.
 */
export function makeAnswerMarkup(): (text: string) => string[] {
  let cleaned = new Map<string, string>()
  return (text) => {
    const env = {}
    const tokens = markdown.parse(text, env)
    const known = cleaned
    cleaned = new Map()
    const pieces: string[] = []
    let from = 0
    tokens.forEach(({ level, nesting }, at) => {
      if (level || nesting > 0) return
      const markup = markdown.renderer.render(tokens.slice(from, at + 1), markdown.options, env)
      from = at + 1
      const piece = known.get(markup) ?? xssFilter(markup, 'custom', rules)
      cleaned.set(markup, piece)
      pieces.push(piece)
    })
    return pieces
  }
}
