import { beforeEach, expect, test, vi } from 'vitest'
import { getToken } from '@/common/platform/token'
import { headerForm, tokenForms } from './tokenForms'

beforeEach(() => tokenForms.clear())

test('a token with "=" and "__" in it comes back whole from every form', () => {
  const token = { tokenType: 'Bearer', accessToken: 'a=b__c==', expire: 100 }
  tokenForms.write(token)
  expect(document.cookie).toBe('authorization=Bearer__a=b__c==')
  expect(localStorage.getItem('save_cookie')).toBe('authorization=Bearer__a=b__c==')
  expect(JSON.parse(localStorage.getItem('token')!)).toMatchObject({ token_type: 'Bearer', access_token: 'a=b__c==' })
  expect([getToken(), getToken(headerForm(token))]).toEqual(['a=b__c==', 'a=b__c=='])
  expect(tokenForms.read()).toMatchObject({ tokenType: 'Bearer', accessToken: 'a=b__c==' })
})

test('the cookie goes before an older stored form', () => {
  tokenForms.write({ tokenType: 'Bearer', accessToken: 'old' })
  document.cookie = 'authorization=Bearer__new; path=/'
  expect(tokenForms.read()?.accessToken).toBe('new')
})

test('a token is not taken up after its time, in seconds', () => {
  vi.useFakeTimers({ now: 0 })
  tokenForms.write({ tokenType: 'Bearer', accessToken: 't', expire: 60 })
  document.cookie = 'authorization=; path=/; max-age=0'
  vi.setSystemTime(59_000)
  expect(tokenForms.read()).toMatchObject({ accessToken: 't', expire: 1 })
  vi.setSystemTime(60_000)
  expect(tokenForms.read()).toBeUndefined()
  vi.useRealTimers()
})

test('in a full storage nothing of the member before stays to be taken up later', () => {
  tokenForms.write({ tokenType: 'Bearer', accessToken: 'former' })
  vi.spyOn(console, 'warn').mockReturnValue()
  const phone = localStorage
  vi.stubGlobal('localStorage', {
    getItem: (key: string) => phone.getItem(key),
    removeItem: (key: string) => phone.removeItem(key),
    setItem: () => {
      throw new Error('full')
    },
  })
  tokenForms.write({ tokenType: 'Bearer', accessToken: 'next' })
  vi.unstubAllGlobals()
  expect(tokenForms.read()?.accessToken).toBe('next')
  document.cookie = 'authorization=; path=/; max-age=0'
  expect(tokenForms.read()).toBeUndefined()
})

test('no form, no token', () => {
  localStorage.setItem('save_cookie', 'authorization=Bearer')
  expect([getToken(), tokenForms.read()]).toEqual([undefined, undefined])
})
