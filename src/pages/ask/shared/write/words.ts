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
/** Services may give the path of a picture alone. */
export const hasPicture = (html: string, picture: string): boolean =>
  pictures(html).some((one) => one.includes(picture))
/** The first picture of a text is its cover. What nobody has touched stays, and so does a cover that stands nowhere in the text. */
export const coverOf = (html: string, before: { content: string; img: string }): string =>
  html === before.content || (before.img && !hasPicture(before.content, before.img))
    ? before.img
    : (pictures(html)[0] ?? '')

/** Emoji are codes, no pictures. */
export const countPictures = (html: string): number => html.match(/<img\b/gi)?.length ?? 0
