import { expect, test } from 'vitest'
import { useLoginStore } from '@/common/stores/login/login.store'
import { memberId } from './memberId'
import { tokenForms } from './tokenForms'

test("a preview with somebody else's sign-in takes nothing of the member whom the phone keeps", () => {
  tokenForms.write({ tokenType: 'Bearer', accessToken: 'a', expire: 60, userid: 'ann' })
  expect(memberId()).toBe('ann')
  useLoginStore().isBorrowed = true
  expect(memberId()).toBe('')
})
