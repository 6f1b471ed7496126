/*
 * Runs `http` on a replaced transport, so that preparing the request, reading the answer and
 * sorting failures are the real code. `answer` installs a transport that records what would leave
 * in `sent` and replies with 200 unless told otherwise; tests that need something to happen on the
 * way install their own. Each test starts as a guest on the tenant's site, with valid keys and an
 * empty record.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { currentPage, openPage } from '@/common/navigation/navigation'
import { decrypt } from '@/common/platform/cipher'
import { watchSession } from '@/common/session/expired'
import { root } from '@/common/root'
import { useLoginStore } from '@/common/stores/login/login.store'
import { http, setTransport } from './http'
import type { Answer, Sending } from './transport'

// Page changes are replaced, so that a test can see where an ended session leads without going
// there.
vi.mock('@/common/navigation/navigation', () => ({ openPage: vi.fn(() => Promise.resolve()), currentPage: vi.fn() }))

const sent: Sending[] = []
function answer(own: Partial<Answer> = {}): void {
  setTransport(async (sending) => {
    sent.push(sending)
    return { status: 200, body: '{"ok":true}', ...own }
  })
}
const signIn = (accessToken = 'secret') => useLoginStore().USER_SIGNIN({ tokenType: 'Bearer', accessToken })

beforeEach(() => {
  window._domain_ = 'https://a.example/app/share'
  window.companyName = '星河'
  window.mrlEdition = { key: '0123456789abcdef', multiBaseKey: 'fedcba9876543210' }
  // With nothing in the store, `authorization` turns to `tokenForms`. A token left over from an
  // earlier test would make a guest a member.
  useLoginStore().$reset()
  document.cookie = 'authorization=; path=/; max-age=0'
  // Emptied in place, because the transports push into this same array.
  sent.length = 0
  vi.mocked(openPage).mockClear()
  vi.mocked(currentPage).mockReturnValue({ path: '/rank/7', fullPath: '/rank/7?x=1' } as never)
  // A transport stays installed until the next one, so the plain answer is put back here.
  answer()
})

test("token and tenant go to the tenant's own site only", async () => {
  signIn()
  await http.get('system/x')
  await http.get('https://other.example/x')
  const [own, foreign] = sent.map(({ headers }) => headers)
  expect(own.Authorization).toBe('Bearer__secret')
  expect(decrypt(own.muCompanyNameHeader, 'fedcba9876543210')).toBe('星河')
  // A GET has no body, so not even a Content-Type is added for a foreign host.
  expect(foreign).toEqual({})
})

test('what one member has asked is answered to no other one: what follows would be done in their name', async () => {
  signIn()
  root.global.currentUser = { id: '1' }
  setTransport(async () => {
    // The member changes while the answer is on its way. `ask` compares the ids from before and
    // after, and rejects although the status is 200.
    root.global.currentUser = { id: '2' }
    return { status: 200, body: '{}' }
  })
  await expect(http.post('system/x')).rejects.toMatchObject({ status: 0 })
  delete root.global.currentUser
})

test('guests name the tenant alone, or another one for a request', async () => {
  await http.get('system/x')
  await http.get('system/x', { mucompanyId: 'c-2' })
  expect(sent[0].headers).not.toHaveProperty('Authorization')
  expect(sent[0].headers).toHaveProperty('muCompanyNameHeader')
  // The id takes the place of the company name; both together might name two tenants.
  expect(decrypt(sent[1].headers.muCompanyIdHeader, 'fedcba9876543210')).toBe('c-2')
  expect(sent[1].headers).not.toHaveProperty('muCompanyNameHeader')
})

test('what a caller sets itself stays, and `before` has the last word', async () => {
  signIn()
  await http.get('system/x', { headers: { authorization: 'own' } })
  // `before` runs after the defaults are merged in, so the headers it sets leave without token or
  // tenant.
  await http.get('system/x', { before: (request) => (request.headers = { Accept: '*/*' }) })
  // The lower-case name counts as the same header, so the member's token isn't added beside it.
  expect(sent[0].headers).toMatchObject({ authorization: 'own' })
  expect(sent[0].headers).not.toHaveProperty('Authorization')
  expect(sent[1].headers).toEqual({ Accept: '*/*' })
})

test('bodies: JSON, form fields, enciphered, and forms with files untouched', async () => {
  // The signs +, / and = show whether form fields are escaped: a bare + would be read back as a
  // space. The undefined field must vanish in both forms.
  const body = { image: 'data:image/png;base64,a+b/c==', none: undefined }
  await http.post('system/x', body)
  await http.post('system/x', body, { encode: true })
  await http.post('system/x', body, {
    emulateJSON: false,
    headers: { 'Content-Type': 'application/x-www-form-urlencoded' },
  })
  // Here the field in the body asks for enciphering, not the option. It stays readable beside
  // `data` and is missing from the enciphered part.
  await http.post('system/x', { accessSecret: '密码', encrypt: true })
  const files = new FormData()
  await http.post('system/x', files)
  expect(JSON.parse(sent[0].body as string)).toEqual({ image: body.image })
  expect(sent[0].headers['Content-Type']).toContain('json')
  // The third request says `emulateJSON: false`, yet its own Content-Type makes it a form.
  for (const form of [sent[1], sent[2]]) {
    expect(Object.fromEntries(new URLSearchParams(form.body as string))).toEqual({ image: body.image })
    expect(form.headers['Content-Type']).toContain('form-urlencoded')
  }
  const secret = JSON.parse(sent[3].body as string) as { encrypt: true; data: string }
  expect(secret).toEqual({ encrypt: true, data: expect.any(String) })
  expect(JSON.parse(decrypt(secret.data))).toEqual({ accessSecret: '密码' })
  expect(sent[4].body).toBe(files)
  // The browser has to write this header itself, since it alone knows the boundary between the
  // parts.
  expect(sent[4].headers).not.toHaveProperty('Content-Type')
})

test.each([
  [
    'a business failure',
    { status: 422, body: '{"errorCode":3,"message":"no"}' },
    { status: 422, body: { errorCode: 3 }, data: { errorCode: 3 } },
  ],
  ["a gateway's page", { status: 502, body: '<html>Bad Gateway</html>' }, { status: 502, body: {} }],
  ['a failed download', { status: 404, body: new Blob(['{"errorCode":5}']) }, { status: 404, body: { errorCode: 5 } }],
  [
    'the sign-in page of a public Wi-Fi',
    { status: 200, body: '<!DOCTYPE html><p>Accept our terms' },
    { status: 0, body: {} },
  ],
])('%s rejects', async (_, own, failure) => {
  // Whatever the body was, text, page or Blob, the failure carries a record. The web page sent
  // with 200 gets status 0, as if no answer had come.
  answer(own)
  await expect(http.get('system/x')).rejects.toMatchObject(failure)
})

test('no answer rejects with status 0', async () => {
  setTransport(() => Promise.reject(new Error('Network Error')))
  await expect(http.get('system/x')).rejects.toMatchObject({ status: 0, body: {}, data: {} })
})

test('what an edition without a valid key can not even send is no lost network', async () => {
  const said = vi.spyOn(console, 'error').mockImplementation(() => undefined)
  window.mrlEdition = { key: 'short' }
  // With status 0 this would pass for a lost network and be worth sending again; 400 counts as a
  // refusal.
  await expect(http.post('system/x', { encrypt: true })).rejects.toMatchObject({ status: 400 })
  expect(String(said.mock.lastCall)).toContain('no valid cipher key')
  said.mockRestore()
})

test('an empty body is null, a bare text stays text', async () => {
  answer({ body: '' })
  expect(await http.get('system/x')).toBeNull()
  answer({ body: 'eyJhbGciOi' })
  expect(await http.get('system/x')).toBe('eyJhbGciOi')
})

test('an expired sign-in ends the session once and leads back', async () => {
  watchSession()
  signIn()
  answer({ status: 401, body: '{}' })
  // Both requests carry the same token and both are refused, yet the login page may open just
  // once.
  await Promise.allSettled([http.get('system/x'), http.get('system/y')])
  expect(useLoginStore().isLogin).toBe(false)
  expect(openPage).toHaveBeenCalledOnce()
  expect(openPage).toHaveBeenCalledWith({ path: '/login', query: { redirect: '/rank/7?x=1' } }, { replace: true })
  expect(document.querySelector('[role=status]')?.textContent).toBe('登录信息已失效，请重新登录')
})

test('a late refusal of the old token leaves the new session alone; guests and callers who ask for it see a refusal only', async () => {
  signIn('old')
  // The request leaves with the old token, and the new sign-in happens before its 401 arrives. The
  // refusal is told with the token that was sent, so it doesn't touch the new one.
  setTransport(async () => {
    signIn('new')
    return { status: 401, body: '{}' }
  })
  await expect(http.get('system/x')).rejects.toMatchObject({ status: 401 })
  answer({ status: 401, body: '{}' })
  await expect(http.get('system/x', { useErrorCapture: false })).rejects.toMatchObject({ status: 401 })
  expect(useLoginStore().isLogin).toBe(true)
  expect(openPage).not.toHaveBeenCalled()
})

test('who asks the same again after a while gets an address of its own: browsers hold identical requests back', async () => {
  // Just the clock is faked; real timers keep running.
  vi.useFakeTimers({ toFake: ['Date'] })
  setTransport((sending) => {
    sent.push(sending)
    // Never settles, so the earlier requests are still on their way when the third one starts.
    return new Promise(() => {})
  })
  void http.get('system/x')
  void http.get('system/x')
  await vi.waitFor(() => expect(sent).toHaveLength(2))
  vi.setSystemTime(Date.now() + 2000)
  void http.get('system/x')
  await vi.waitFor(() => expect(sent).toHaveLength(3))
  vi.useRealTimers()
  // The two asked together share one address; the one asked two seconds later gets the time as
  // `_`.
  expect(sent.map(({ url }) => new URL(url).search)).toEqual(['', '', expect.stringMatching(/^\?_=\d+$/)])
})
