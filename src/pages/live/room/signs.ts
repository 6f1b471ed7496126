/** Emoji, and the signs that phones draw like them: the first service can't pass them on. */
const SIGNS =
  /[\ud83c-\ud83e][\udc00-\udfff]|[\d*#]\ufe0f?\u20e3|[\u203c-\u3299]\ufe0f|[\u2122-\u2b55\u3030\u303d\u00a9\u00ae]/

export const hasSign = (text: string): boolean => SIGNS.test(text)
