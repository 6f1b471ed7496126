import { beforeEach, expect, test } from 'vitest'
import { root } from '@/common/root'
import '@/common/stores/pinia'
import { useAskStore } from '@/common/stores/ask/ask.store'
import { forgetHandedOver, takeOver } from './handOver'

const signIn = (id: string) => (root.global.currentUser = { id } as typeof root.global.currentUser)
beforeEach(() => signIn('1'))

test('what is handed over is taken once, found again after a reload, and never by the next member', () => {
  const ask = useAskStore()
  ask.SET_ARTICLE_ITEM({ id: '7', title: 'a' })
  ask.SET_TABEL_ITEMS({ id: '1', name: 'Lean' })
  const given = { article: { id: '7', title: 'a' }, tags: [{ id: '1', name: 'Lean' }] }
  expect(takeOver()).toMatchObject(given)
  expect(ask.articleItem).toEqual({})
  expect(takeOver()).toMatchObject(given)
  signIn('2')
  expect(takeOver().article).toEqual({})
  signIn('1')
  forgetHandedOver()
  expect(takeOver().article).toEqual({})
})
