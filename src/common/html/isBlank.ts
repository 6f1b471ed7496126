/** Whether a rich text says nothing; one of pictures alone says something too. */
export const isBlank = (html: string): boolean =>
  !/<(img|video|audio)\b|&#xemoji/i.test(html) && !html.replace(/<[^>]*>|&nbsp;|\s/g, '')
