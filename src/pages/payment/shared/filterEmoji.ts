/** Pictures, keycaps, signs that are shown as pictures, and a few old symbols: in this order at each place. */
const EMOJI = new RegExp(
  [
    '[\\u{1F000}-\\u{1FBFF}](?:\\u200D|\\uFE0F)?',
    '[0-9*#]\\uFE0F\\u20E3|[0-9#]\\u20E3',
    '[\\u203C-\\u3299]\\uFE0F\\u200D?',
    '[\\u2122-\\u2B55]',
    '[\\u303D\\u3030\\u00A9\\u00AE]',
  ].join('|'),
  'gu',
)

/** Takes emoji out of a text for services that can't store them. */
export const filterEmoji = (text: string): string => text.replace(EMOJI, '')
