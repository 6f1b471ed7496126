/*
 * Tests useRegister with a replaced transport, so that requests still run through the real request
 * code, while toasts, dialogs and navigation are mocks. It checks where each refusal code leads,
 * how the captcha follows the server, and how an existing account signs in. begin() gives a filled
 * form; the transport sends whatever answer holds, so a test sets it before its request.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { alertBox, toast } from '@/common/feedback/feedback'
import { openPage } from '@/common/navigation/navigation'
import { setTransport } from '@/common/request/http'
import { useLoginStore } from '@/common/stores/login/login.store'
import { useRegister } from './useRegister'

// The dialog resolves at once, as if confirmed, so what follows it runs without a tap.
vi.mock('@/common/feedback/feedback', () => ({ toast: vi.fn(), alertBox: vi.fn(() => Promise.resolve()) }))
vi.mock('@/common/navigation/navigation', () => ({
  openPage: vi.fn(() => Promise.resolve()),
  // The wanted page, which has to come back in the query of /login and as the target after signing
  // in.
  currentPage: () => ({ query: { redirect: '/rank' } }),
}))

const endCountdown = vi.fn()
const changeCaptcha = vi.fn()
/**
 * Read at each request, so a test can change it between two calls.
 */
let answer: { status: number; body: unknown }

function begin() {
  const page = useRegister({ changeCaptcha, endCountdown })
  Object.assign(page.formData, { userName: '13900001111', pword: '246810' })
  return page
}
beforeEach(() => {
  Object.assign(window, {
    _domain_: 'https://learn.example.com/app/share',
    companyId: 'c',
    companyName: 'Tenant',
    mrlEdition: { key: '0123456789abcdef' },
  })
  // Forgets the calls but keeps the implementations; without it the counts of one table row would
  // leak into the next.
  vi.clearAllMocks()
  setTransport(async () => ({ status: answer.status, body: JSON.stringify(answer.body) }))
})

// 90155 and 90156 keep the code because the immediate sign-in sends it again. 10034 is the row
// with two effects, a toast and the sheet.
test.each([
  // code, toast, prompt to sign in at once, sheet, dialog that leads to sign-in, code kept, countdown ended
  [90155, false, true, false, false, true, false],
  [90156, false, true, false, false, true, false],
  [90166, false, false, false, true, false, false],
  [90510, false, false, false, true, false, false],
  [10034, true, false, true, false, false, false],
  [90151, true, false, false, false, false, true],
  [4711, true, false, false, false, false, false],
])('a registration refused with %d', async (errorCode, hasToast, isKnown, hasSheet, hasDialog, isKept, isEnded) => {
  answer = { status: 422, body: { errorCode } }
  const page = begin()
  await page.registerByAccount()
  await Promise.resolve()
  expect([
    vi.mocked(toast).mock.calls.length > 0,
    page.alreadyExitModal.value,
    page.showImproveInfo.value,
    vi.mocked(alertBox).mock.calls.length > 0,
    page.formData.pword === '246810',
    endCountdown.mock.calls.length > 0,
  ]).toEqual([hasToast, isKnown, hasSheet, hasDialog, isKept, isEnded])
  // registerByAccount doesn't wait for the dialog, so the navigation may come after it has
  // returned.
  if (hasDialog)
    await vi.waitFor(() =>
      expect(openPage).toHaveBeenCalledWith(
        expect.objectContaining({ path: '/login', query: expect.objectContaining({ redirect: '/rank' }) as object }),
        { replace: true },
      ),
    )
})

test('the captcha comes and goes with the server’s word', async () => {
  const page = begin()
  answer = { status: 422, body: { errorCode: 90151, extend: { showCaptcha: true } } }
  await page.registerByAccount()
  expect([page.showCaptcha.value, changeCaptcha.mock.calls.length]).toEqual([true, 0])
  // The field is on show by now, so this second refusal has to ask for a new picture.
  await page.registerByAccount()
  expect(changeCaptcha).toHaveBeenCalledOnce()
  // An answer without extend counts as no captcha wanted.
  answer = { status: 422, body: { errorCode: 90151 } }
  await page.registerByAccount()
  expect(page.showCaptcha.value).toBe(false)
})

test('an account that exists already signs in at once', async () => {
  const page = begin()
  answer = { status: 422, body: { errorCode: 90155 } }
  await page.registerByAccount()
  answer = { status: 200, body: { access_token: 't', token_type: 'Bearer', expires_in: 60, userid: '1' } }
  // Works without further input: registerByAccount has set the method in the store, and the
  // refusal with 90155 has left the code in the form.
  await page.loginImmediate()
  expect(useLoginStore().isLogin).toBe(true)
  expect(page.alreadyExitModal.value).toBe(false)
  expect(openPage).toHaveBeenCalledWith(expect.objectContaining({ path: '/rank' }), { replace: true })
})
