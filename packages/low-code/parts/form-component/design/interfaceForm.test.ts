/*
 * Runs sample codes through the interface form's rules, before and after reserved words are
 * stored.
 */
import { afterEach, expect, test } from 'vitest'
import { interfaceFault } from './interfaceForm'

afterEach(() => localStorage.clear())

test('an interface bears no word that the platform keeps for itself', () => {
  const words = [
    { wordMatch: 'Default', wordKey: 'select' },
    { wordMatch: 'regex', wordKey: '/^on[A-Z]/' },
    { wordMatch: 'regex', wordKey: '/(/' },
  ]
  const codes = ['SELECT', 'selectAll', 'onClick', 'a', '', 'a1']
  const faults = () => codes.map((code) => Boolean(interfaceFault('code', code)))
  // Without stored words only the shape counts: "SELECT" starts with a capital, "a" is too short.
  expect(faults()).toEqual([true, false, false, true, true, false])
  localStorage.setItem('reservedWord', JSON.stringify({ globalWords: words }))
  // Now "onClick" fails too; "selectAll" passes because a default word must match whole, and the
  // broken pattern "/(/" is skipped.
  expect(faults()).toEqual([true, false, true, true, true, false])
  expect(interfaceFault('suffix', undefined)).toBeUndefined()
})
