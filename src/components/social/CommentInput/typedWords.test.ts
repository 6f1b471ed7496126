/*
 * Lets two members take turns on one phone and checks that each finds only their own words. Both
 * write about the same thing, so only the member's id in the key keeps them apart.
 */
import { afterEach, expect, test } from 'vitest'
import { forgetMember } from '@/common/identity/forget'
import { root } from '@/common/root'
import { keepWords, typedWords } from './typedWords'

const signIn = (id: string) => Object.assign(root.global, { currentUser: { id } })
afterEach(() => localStorage.clear())

test('what was typed outlives the end of a sign-in, for its member alone', () => {
  signIn('1')
  keepWords('a comment', 'three things')
  forgetMember()
  signIn('2')
  expect(typedWords('a comment')).toBeUndefined()
  keepWords('a comment', 'mine')
  forgetMember()
  signIn('1')
  expect(typedWords('a comment')?.text).toBe('three things')
  // Without a text the entry is removed, from memory and from storage.
  keepWords('a comment')
  expect(typedWords('a comment')).toBeUndefined()
})
