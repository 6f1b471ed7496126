/*
 * Pins the Base64 variant to fixed values and to its tolerance for damaged input.
 */
import { expect, test } from 'vitest'
import { Base64 } from './base64'

test('text in both directions', () => {
  expect([Base64.encode('abc'), Base64.decode('YWJj')]).toEqual(['YWJj', 'abc'])
  expect(Base64.decode(Base64.encode('é企业🚀\r\nx'))).toBe('é企业🚀\nx')
  expect(Base64.encode('🚀')).toBe('7aC97bqA')
})

test('reads what others break, join or cut', () => {
  expect(Base64.decode(' YW\nJj-')).toBe('abc')
  expect(Base64.decode('YQ==YmM=')).toBe('abc')
  // The last group `ZA` is filled up to `ZAAA`, hence two zero bytes after `d`.
  expect(Base64.decode('YWJjZA')).toBe('abcd\0\0')
})
