import { beforeEach, expect, test } from 'vitest'
import { forgetMember } from '@/common/identity/forget'
import { root } from '@/common/root'
import '@/common/stores/pinia'
import { useAskStore } from '@/common/stores/ask/ask.store'
import { forgetHandedOver, takeOver } from './handOver'

const signIn = (id: string) => (root.global.currentUser = { id } as typeof root.global.currentUser)
beforeEach(() => signIn('1'))

test.each([
  ['to be changed', { id: '7', title: 'a' }, { id: '7' }],
  ['to be shared', { shareObjectId: '8', shareTitle: 'b' }, { shareObjectId: '8', shareTitle: 'b' }],
])(
  'what is handed over %s is found again, also after a sign-in that ran out, and never by the next member',
  (_, given, taken) => {
    const ask = useAskStore()
    ask.SET_ARTICLE_ITEM(given)
    expect(takeOver()).toEqual(taken)
    expect(ask.articleItem).toEqual({})
    forgetMember()
    signIn('1')
    expect(takeOver()).toEqual(taken)
    signIn('2')
    expect(takeOver()).toEqual({})
    signIn('1')
    forgetHandedOver()
    expect(takeOver()).toEqual({})
  },
)
