/** A number that changes with the text: a draft belongs to the text that it was begun with. */
export const markOf = (text: string): number => {
  let mark = 7
  for (let at = 0; at < text.length; at++) mark = (mark * 31 + text.charCodeAt(at)) | 0
  return mark
}

const pictures = (html: string) =>
  [...new DOMParser().parseFromString(html, 'text/html').querySelectorAll('img')].map(
    (one) => one.getAttribute('src') ?? '',
  )
/**
 * The first picture of a text is its cover, of which services may give the path alone. What nobody has touched stays, and so
 * does a cover that stands nowhere in the text.
 */
export const coverOf = (html: string, before: { content: string; img: string }): string =>
  html === before.content || (before.img && !pictures(before.content).some((one) => one.includes(before.img)))
    ? before.img
    : (pictures(html)[0] ?? '')

/** Emoji are codes, no pictures. */
export const countPictures = (html: string): number => html.match(/<img\b/gi)?.length ?? 0
