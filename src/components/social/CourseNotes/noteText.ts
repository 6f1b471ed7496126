import { t } from '@/common/i18n/i18n'

const MOST = 1000
/** What old servers can't store, and signs that phones draw as emoji. */
const EMOJI =
  /[\uD83C-\uD83E][\uDC00-\uDFFF]|[\d*#]\uFE0F\u20E3|[\d#]\u20E3|[\u2122-\u2B55\u303D\u3030\u00A9\u00AE]|[\u203C-\u3299]\uFE0F/

/** What is wrong with a note, if anything. */
export function noteMistake(text: string): string | undefined {
  if (text.length > MOST) return `${t('mrl.250157739152642048')} ${MOST}`
  return EMOJI.test(text) ? t('mrl.1065564') : undefined
}

/** Marks each occurrence of the keyword in the texts of clean markup, never in its tags. */
export function replaceKeyWords(markup: string, keyword: string): string {
  if (!keyword) return markup
  const { body } = new DOMParser().parseFromString(markup, 'text/html')
  const walker = body.ownerDocument.createTreeWalker(body, 4 /* texts */)
  const texts: Text[] = []
  while (walker.nextNode()) texts.push(walker.currentNode as Text)
  for (const text of texts) {
    const pieces = text.data.split(keyword)
    if (pieces.length > 1)
      text.replaceWith(...pieces.flatMap((piece, n) => (n ? [highlight(keyword, body), piece] : [piece])))
  }
  return body.innerHTML
}
const highlight = (keyword: string, { ownerDocument }: Element) =>
  Object.assign(ownerDocument.createElement('span'), { className: 'ql-font-serif', textContent: keyword })
