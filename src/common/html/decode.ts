const SIGNS: Record<string, string> = { lt: '<', gt: '>', quot: '"', amp: '&' }

/**
 * Text whose markup was stored as entities becomes markup again; show the result only through `xssFilter`.
 * Real tags keep theirs: a decoded quote would end a style with a font's name in it.
 */
export const decodeMarkup = (text: string): string =>
  text.replace(/<\/?[a-zA-Z][^<>]*>|&(lt|gt|quot|#0?39|amp);/g, (found, name?: string) =>
    name ? (SIGNS[name] ?? "'") : found,
  )
