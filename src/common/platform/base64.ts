const unit = (bytes: string, at: number, mask: number) =>
  Number.isNaN(bytes.charCodeAt(at)) ? 0 : bytes.charCodeAt(at) & mask

/** Base64 as the platform's sign-in service writes it: characters outside the basic plane go as two groups of three bytes. */
export const Base64 = {
  keyStr: 'ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789+/=',

  encode: (text: string): string => btoa(Base64.utf8_encode(text)),

  /** Skips what is not Base64; missing characters at the end count as zero bits. */
  decode(text: string): string {
    const groups = text.replace(/[^A-Za-z0-9+/=]/g, '').match(/.{1,4}/g) ?? []
    return Base64.utf8_decode(
      groups.map((group) => atob(group[2] === '=' ? `${group.slice(0, 2)}==` : group.padEnd(4, 'A'))).join(''),
    )
  },

  utf8_encode: (text: string): string =>
    text.replace(/\r\n/g, '\n').replace(/[^\0-\x7f]/g, (char) => {
      const code = char.charCodeAt(0)
      return code < 2048
        ? String.fromCharCode((code >> 6) | 192, (code & 63) | 128)
        : String.fromCharCode((code >> 12) | 224, ((code >> 6) & 63) | 128, (code & 63) | 128)
    }),

  utf8_decode(bytes: string): string {
    let text = ''
    for (let at = 0; at < bytes.length;) {
      const first = bytes.charCodeAt(at)
      if (first < 128) {
        text += bytes[at++]
      } else if (first > 191 && first < 224) {
        text += String.fromCharCode(((first & 31) << 6) | unit(bytes, at + 1, 63))
        at += 2
      } else {
        text += String.fromCharCode(((first & 15) << 12) | (unit(bytes, at + 1, 63) << 6) | unit(bytes, at + 2, 63))
        at += 3
      }
    }
    return text
  },
}
