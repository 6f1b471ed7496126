const SIGNS: Record<string, string> = { '&': '&amp;', '<': '&lt;', '>': '&gt;', '"': '&quot;' }

/** Plain text for an editor that takes markup: signs stay signs, each line is a paragraph. */
export const asParagraphs = (text: string): string =>
  text
    .split('\n')
    .map((line) => `<p>${line.replace(/[&<>"]/g, (sign) => SIGNS[sign]!) || '<br>'}</p>`)
    .join('')

/** The editor ends each text with a line break of its own. */
export const withoutEnd = (text: string): string => text.replace(/\n$/, '')
