import { ecb } from '@noble/ciphers/aes.js'
import { edition } from '@/common/settings/site'

/** The edition's keys; the back-end holds the same ones. Each is 16, 24 or 32 bytes long. */
export const cipherKeys = {
  /** Default of `encrypt` and `decrypt`. */
  get key() {
    return edition('key', '')
  },
  /** For the tenant headers and the company name handed to the container. */
  get multiBaseKey() {
    return edition('multiBaseKey', '')
  },
}

function cipherOf(key?: string) {
  const bytes = new TextEncoder().encode(key || cipherKeys.key)
  if (![16, 24, 32].includes(bytes.length)) throw new Error('the edition (window.mrlEdition) has no valid cipher key')
  // ECB is what the back-end speaks.
  return ecb(bytes)
}

/** Gives Base64 text; an empty value comes back unchanged. */
export function encrypt<T extends string | number | null | undefined>(
  text: T,
  key?: string,
): T extends string | number ? string : T
export function encrypt(text: string | number | null | undefined, key?: string) {
  if (!text) return text
  const bytes = cipherOf(key).encrypt(new TextEncoder().encode(String(text)))
  return btoa(Array.from(bytes, (byte) => String.fromCharCode(byte)).join(''))
}

/** Throws on a text that was not enciphered with this key. */
export function decrypt(text: string | null | undefined, key?: string): string {
  if (!text) return ''
  const bytes = Uint8Array.from(atob(text), (char) => char.charCodeAt(0))
  return new TextDecoder('utf-8', { fatal: true, ignoreBOM: true }).decode(cipherOf(key).decrypt(bytes))
}
