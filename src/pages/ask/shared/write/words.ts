/** A number that changes with the text: a draft belongs to the text that it was begun with. */
export const markOf = (text: string): number => {
  let mark = 7
  for (let at = 0; at < text.length; at++) mark = (mark * 31 + text.charCodeAt(at)) | 0
  return mark
}

export const firstPicture = (html: string): string =>
  new DOMParser().parseFromString(html, 'text/html').querySelector('img')?.getAttribute('src') ?? ''

/** Emoji are codes, no pictures. */
export const countPictures = (html: string): number => html.match(/<img\b/gi)?.length ?? 0
