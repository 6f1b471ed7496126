/*
 * Follows a scope setting through `scopeOptions` to the `openActivity` that a list starts with,
 * for members and for guests.
 */
import { expect, test } from 'vitest'
import { useLoginStore } from '@/common/stores/login/login.store'
import { openActivityOf, scopeOptions } from './scopes'

test.each([
  ['everything where a page says nothing else', undefined, undefined],
  ['everything', { value: ['1'] }, undefined],
  ['what is public', { value: ['2'] }, 1],
  ['what is public where nothing is offered', { value: [] }, 1],
])('members see %s', (_, setting, openActivity) => {
  // With nothing offered the id is undefined, which isn't "1", so members get 1.
  const first = () => openActivityOf(scopeOptions(setting)[0]?.id)
  useLoginStore().isLogin = true
  expect(first()).toBe(openActivity)
  useLoginStore().isLogin = false
  expect(first()).toBeUndefined()
})
