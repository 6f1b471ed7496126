/*
 * Leads useGetPass through its steps with a transport that records each request and answers by the
 * last part of its address. Step 1 finds the member, 2 checks the code from the phone, 3 takes the
 * new password, and 4 means that it was reset. By e-mail step 2 is left out.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { toast } from '@/common/feedback/feedback'
import { decrypt } from '@/common/platform/cipher'
import { setTransport } from '@/common/request/http'
import { useGetPass } from './useGetPass'

vi.mock('@/common/feedback/feedback', () => ({ toast: vi.fn() }))

/**
 * In the order of sending, so the tests can check which request came last and which never went
 * out.
 */
let sent: [path: string, body: Record<string, string>][] = []
let answers: Record<string, { status?: number; body: unknown }> = {}
const said = () => vi.mocked(toast).mock.lastCall?.[0]

beforeEach(() => {
  Object.assign(window, {
    _domain_: 'https://learn.example.com/app/share',
    companyId: 'c',
    companyName: 'Tenant',
    mrlEdition: { key: '0123456789abcdef' },
  })
  vi.clearAllMocks()
  sent = []
  // A path without an entry gets status 200 and null, so only requests whose answer matters are
  // listed.
  answers = { 'check-code': { body: { otp: 'once' } } }
  setTransport(async ({ url, body }) => {
    // An address ending in password/check-code?x=1 gives check-code.
    const path = url.split('?')[0]!.split('/').pop()!
    sent.push([path, JSON.parse(String(body ?? '{}')) as Record<string, string>])
    const { status = 200, body: answer = null } = answers[path] ?? {}
    return { status, body: JSON.stringify(answer) }
  })
})

/**
 * Sets the answer for confirm-member, so a test that wants a refusal has to replace it after this
 * call. The password always counts as strong enough here.
 */
function begin(member: object) {
  answers['confirm-member'] = { body: { id: '1', organizationId: '9', ...member } }
  const page = useGetPass({ cname: 'Tenant', changeCaptcha: vi.fn(), isStrongEnough: () => true })
  Object.assign(page.formData.confirm, { name: 'anna', captcha: 'STAR' })
  return page
}

test('by phone: a code, then the password, which never travels in clear', async () => {
  const page = begin({ phoneNumber: '138****1234', tempField: 'phoneNumber' })
  await page.next()
  expect(page.step.value).toBe(2)
  await page.getMsgCode()
  page.formData.valid.captcha = '246810'
  await page.next()
  // The two differ in the last character, which must keep the page on step 3.
  Object.assign(page.formData.reset, { newPword: 'abc123!', confirmPwd: 'abc123?' })
  await page.next()
  expect([page.step.value, said()]).toEqual([3, expect.stringContaining('mrl.101703')])
  page.formData.reset.confirmPwd = 'abc123!'
  await page.next()
  expect(page.step.value).toBe(4)
  // The reset has to be the last request, and its otp the one that check-code gave.
  const [path, body] = sent[sent.length - 1]!
  expect([path, body.otp, decrypt(body.newPword)]).toEqual(['reset', 'once', 'abc123!'])
  // Looks through all recorded requests, not just the reset.
  expect(JSON.stringify(sent)).not.toContain('abc123!')
})

test('by e-mail: the link is sent at once, and without a code nothing is reset', async () => {
  const page = begin({ email: 'a***@x.example', tempField: 'email' })
  await page.next()
  expect([page.step.value, page.isByEmail.value]).toEqual([3, true])
  Object.assign(page.formData.reset, { newPword: 'abc123!', confirmPwd: 'abc123!' })
  await page.next()
  // Neither check-code nor reset is in the list: the filled passwords alone send nothing.
  expect(sent.map(([path]) => path)).toEqual(['confirm-member', 'key', 'email-link'])
})

// A member without phone and e-mail can't go on either. 90130 comes once as text and once as a
// number, and both must give the same message.
test.each([
  [{}, undefined, 'mrl.1073588'],
  [{ phoneNumber: '1' }, '90130', 'mrl.1068107'],
  [{ phoneNumber: '1' }, 90130, 'mrl.1068107'],
])('a member %j refused with %j stays on the first step', async (member, errorCode, message) => {
  const page = begin(member)
  if (errorCode) answers['confirm-member'] = { status: 422, body: { errorCode } }
  await page.next()
  expect([page.step.value, said()]).toEqual([1, message])
})

test('a spent code is cleared and may be asked for again at once', async () => {
  const page = begin({ phoneNumber: '1' })
  await page.next()
  await page.getMsgCode()
  expect(page.seconds.value).toBe(60)
  // Set after the code was sent, when the countdown stands at 60; the refusal has to bring it to
  // 0.
  answers['check-code'] = { status: 422, body: { errorCode: 90146 } }
  page.formData.valid.captcha = '1'
  await page.next()
  expect([page.step.value, page.seconds.value, page.formData.valid.captcha]).toEqual([2, 0, ''])
})
