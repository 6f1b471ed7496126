import { handlePath } from '@/common/settings/addresses'

/** Pictures in stored texts bear the address that the editor knew: a stored path, or one on the tenant's site. */
export const setFullImgUrl = (markup: string): string =>
  markup.replace(
    /(<img\b[^>]*?\ssrc=)(["'])(.*?)\2/gi,
    (_, before: string, quote: string, address: string) =>
      `${before}${quote}${handlePath(address)}${quote} loading="lazy"`,
  )
