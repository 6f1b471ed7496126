/*
 * Tests the form's state without a page: a replaced transport answers the account check, and the
 * phone check runs on its own. The first test's steps build on each other, so their order matters.
 */
import { nextTick } from 'vue'
import { beforeEach, expect, test } from 'vitest'
import { setTransport } from '@/common/request/http'
import { useImproveForm } from './useImproveForm'

beforeEach(() => void Object.assign(window, { _domain_: 'https://learn.example.com/app/share', companyId: 'c' }))

test('what the server says about an account counts only for that one', async () => {
  const { formData, errors, valideAccountRes, checkAccount } = useImproveForm(() => ({}))
  const marks = () => [valideAccountRes.value, Boolean(errors.userName)]
  // Runs while a request is under way, to stand for somebody who goes on typing.
  let meanwhile = () => {}
  setTransport(async ({ url }) => {
    meanwhile()
    return { status: 200, body: JSON.stringify({ repeat: url.includes('userName=taken&') }) }
  })
  formData.userName = 'taken'
  meanwhile = () => (formData.userName = 'free')
  await checkAccount()
  // The reply "taken" belongs to the old name, so it marks nothing on "free".
  expect(marks()).toEqual([false, false])
  await checkAccount()
  expect(marks()).toEqual([true, false])
  formData.userName = 'taken'
  // The watcher that withdraws the verdict runs with Vue's next flush, not at the assignment.
  await nextTick()
  expect(marks()).toEqual([false, false])
  meanwhile = () => {}
  await checkAccount()
  expect(marks()).toEqual([false, true])
})

test('a code needs a number to be sent to, also where the number may be left out', () => {
  const { errors, isPhoneRight } = useImproveForm(() => ({}))
  // With no rules the number is optional, so an empty one is right until a code is to be sent.
  expect(isPhoneRight()).toBe(true)
  expect(isPhoneRight(true)).toBe(false)
  expect(errors.phoneNumber).toBeTruthy()
})
