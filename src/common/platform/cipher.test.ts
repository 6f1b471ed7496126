/*
 * Checks the cipher against one fixed ciphertext, by round trips with both keys, and on input that
 * must throw.
 */
import { beforeEach, expect, test } from 'vitest'
import { cipherKeys, decrypt, encrypt } from './cipher'

// Set anew before each test, since the last one empties it; the keys have 16 and 32 bytes.
beforeEach(() => (window.mrlEdition = { key: '0123456789abcdef', multiBaseKey: 'fedcba9876543210fedcba9876543210' }))

test('speaks AES-ECB with PKCS#7 in Base64', () => {
  // Five bytes are padded with eleven to one block of 16, which makes 24 Base64 characters.
  expect(encrypt('hello')).toBe('Z0x+8454yr2c7JwSWCOmOQ==')
  expect(encrypt('hello', '')).toBe(encrypt('hello'))
})

test("gives back what went in, whatever the language and the key's length", () => {
  const text = '企业 Übung 🚀 '.repeat(50)
  expect(decrypt(encrypt(text))).toBe(text)
  expect(decrypt(encrypt(text, cipherKeys.multiBaseKey), cipherKeys.multiBaseKey)).toBe(text)
  expect(decrypt(encrypt(7))).toBe('7')
  expect([encrypt(''), encrypt(null), decrypt(''), decrypt(null)]).toEqual(['', null, '', ''])
})

test('throws instead of handing on what it cannot decipher', () => {
  expect(() => decrypt('not base64!')).toThrow()
  expect(() => decrypt(encrypt('a longer text than one block'), cipherKeys.multiBaseKey)).toThrow()
  window.mrlEdition = {}
  expect(() => encrypt('x')).toThrow(/key/)
})
