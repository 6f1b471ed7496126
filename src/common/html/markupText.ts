const ESCAPED: Record<string, string> = { '&': '&amp;', '<': '&lt;', '>': '&gt;', '"': '&quot;', "'": '&#39;' }

/** Plain text in the form in which it may stand between markup. */
export const tagToEscape = (text: string): string => text.replace(/[&<>"']/g, (sign) => ESCAPED[sign] ?? sign)

const read = (html: string) => new DOMParser().parseFromString(html, 'text/html')

/** The text that a reader of the markup sees; nothing of it is loaded or run. */
export const plainText = (html: string): string => read(html).body.textContent ?? ''

// What stands below is known by name elsewhere; nobody here calls it.

export const filterImgInfo = (html: string): { imgNum: number } => ({ imgNum: read(html).images.length })
