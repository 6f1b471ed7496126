/*
 * Follows a share from the store into the page's memory, across sign-outs and changes of member.
 */
import { beforeEach, expect, test } from 'vitest'
import { forgetMember } from '@/common/identity/forget'
import { root } from '@/common/root'
import '@/common/stores/pinia'
import { useAskStore } from '@/common/stores/ask/ask.store'
import { forgetHandedOver, takeOver } from './handOver'

const signIn = (id: string) => (root.global.currentUser = { id } as typeof root.global.currentUser)
beforeEach(() => signIn('1'))

test('what is handed over is found again, also after a sign-in that ran out, and never by the next member', () => {
  const ask = useAskStore()
  const share = { shareObjectId: '8', shareTitle: 'b' }
  ask.SET_ARTICLE_ITEM(share)
  expect(takeOver()).toEqual(share)
  expect(ask.articleItem).toEqual({})
  forgetMember()
  signIn('1')
  // The store is empty by now, so this comes from the page's memory.
  expect(takeOver()).toEqual(share)
  signIn('2')
  expect(takeOver()).toEqual({})
  // Member 1 would find the share again here if it weren't forgotten first.
  signIn('1')
  forgetHandedOver()
  expect(takeOver()).toEqual({})
})
