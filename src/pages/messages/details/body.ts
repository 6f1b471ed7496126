import { decodeMarkup } from '@/common/html/decode'

/** The editor writes these words into pictures beside the text, whose fixed height would press them flat on a phone. */
const BESIDE_TEXT = /左侧图片|右侧图片/

/** The text of a message as markup, still to be cleaned. */
export const prepareBody = (markup: string | null | undefined): string =>
  decodeMarkup(markup ?? '').replace(
    /(<img\b[^>]*?\ssrc\s*=\s*(?:"[^"]*"|'[^']*'))([^>]*>)/gi,
    (_, before: string, rest: string) =>
      before + (BESIDE_TEXT.test(rest) ? rest.replace(/\sheight\s*=\s*("[^"]*"|'[^']*'|[^\s>]+)/gi, '') : rest),
  )
