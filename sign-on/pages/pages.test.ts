/*
 * Runs the sign-on pages against a stubbed fetch and a mocked view, and checks what was asked,
 * where the page went and whose sign-in is left in storage. Modules are reset before each test, so
 * the pages are imported inside the tests, once the edition, the address and the mocks are in
 * place. localStorage is not cleared between tests; those that depend on a former member write
 * that member first.
 */
import { beforeEach, describe, expect, test, vi } from 'vitest'

const left = vi.fn()
const alerts = vi.fn()
const asked = vi.fn()
const noAnswer = vi.fn()
/**
 * The access token contains the cookie's own separator, so reading the cookie back has to cope
 * with a__b= as one piece.
 */
const token = { token_type: 'Bearer', access_token: 'a__b=', expires_in: 600, userid: '7', state: 'c-1' }

beforeEach(() => {
  vi.clearAllMocks()
  vi.resetModules()
  // Cookies outlive a module reset: a sign-in kept by one test could otherwise spare another its
  // request.
  document.cookie = 'cacheLoginToken=; path=/; max-age=0'
  window.mrlEdition = {
    ticketKey: 'an edition key of 32 characters..',
    plainTickets: true,
    multiBaseKey: 'sixteen letters.',
    redirectTargets: ['https://shop.example/back'],
  }
  vi.stubGlobal('alert', alerts)
  vi.spyOn(console, 'warn').mockImplementation(() => undefined)
  vi.spyOn(navigator, 'userAgent', 'get').mockReturnValue('Android Mobile')
  // The message lookup fails with 500 and any other request gets the token, so a test can lose the
  // message without losing the sign-in.
  vi.stubGlobal('fetch', async (address: string) => {
    asked(address)
    return address.includes('message-notice')
      ? new Response('{"errorCode":500}', { status: 500 })
      : new Response(JSON.stringify(token))
  })
  // Unlike vi.mock, doMock isn't hoisted and affects only later imports, another reason for
  // importing the pages within the tests.
  vi.doMock('../shared/view', () => ({
    leave: left,
    hideLoading: vi.fn(),
    showResult: vi.fn(),
    showNoAnswer: noAnswer,
    openWindow: vi.fn(),
  }))
})

const openAt = (search: string) => history.replaceState(null, '', `/${search}`)

// The lookup of message 9 gets the 500, so the route from state remains and /rank appears encoded
// as %2Frank. The former member is planted in two records, and neither may survive.
test("a member whose message can't be found is signed in all the same, and the app knows that somebody new is here", async () => {
  localStorage.setItem('save_cookie', 'authorization=Bearer__former')
  localStorage.setItem('FRIST_USER_TOKEN', '{"accessToken":"former"}')
  openAt('?code=1&state=c-1,/rank&msgId=9')
  await (await import('./auth')).signOn()
  expect(alerts).not.toHaveBeenCalled()
  expect(left.mock.calls[0]![0]).toMatch(/#\/qrScan\?autoPath=%2Frank$/)
  expect(document.cookie).toContain('authorization=Bearer__a__b=')
  expect(JSON.stringify({ ...localStorage })).not.toContain('former')
})

// The second request for the same account is answered from the cookie and its record, hence 0.
// Another account asks again, and so does each code, since a code names no account to compare.
test("a kept sign-in serves the account that it belongs to, and no messenger's code", async () => {
  const { commonAuth } = await import('./portal')
  const requests = async (search: string) => {
    // Cleared per visit, so that the count returned belongs to this visit alone.
    asked.mockClear()
    openAt(`${search}&companyId=c-1&loginCache=1`)
    await commonAuth()
    return asked.mock.calls.length
  }
  expect(await requests('?ticketType=2&ticket=linxia')).toBe(1)
  expect(await requests('?ticketType=2&ticket=linxia')).toBe(0)
  expect(await requests('?ticketType=2&ticket=tangyi')).toBe(1)
  expect(await requests('?code=one')).toBe(1)
  expect(await requests('?code=two')).toBe(1)
  // Only the server can read these.
  expect(await requests('?version=2&authType=9&ticket=A')).toBe(1)
  expect(await requests('?version=2&authType=9&ticket=B')).toBe(1)
})

// The five pages share these rules: a refusal ends the former sign-in, a missing answer leaves it
// alone.
describe.each(['signOn', 'commonAuth', 'freeAuth', 'dingtalkAuth', 'wechatAuth'])('%s', (name) => {
  async function enter(answer: () => Promise<Response>, search = '?code=nobody&state=c-1') {
    // Imported after the module reset and handed back, so the test reads through the same instance
    // that the page uses.
    const { tokenForms } = await import('@/common/identity/tokenForms')
    tokenForms.write({ tokenType: 'Bearer', accessToken: 'former', expire: 600, userid: '1' })
    vi.stubGlobal('fetch', answer)
    openAt(search)
    const pages = { ...(await import('./auth')), ...(await import('./portal')) } as unknown as Record<
      string,
      () => Promise<void>
    >
    await pages[name]!()
    return tokenForms
  }

  test('whoever is refused does not come into the account of the member before', async () => {
    // A JSON body with an errorCode is a refusal, which drops the sign-in and moves the page on
    // once.
    const tokenForms = await enter(async () => new Response('{"errorCode":90105}', { status: 422 }))
    expect(left).toHaveBeenCalledOnce()
    expect(tokenForms.read()).toBeUndefined()
    // Searching all of the storage and the cookies as text also catches a trace under a key that
    // nobody listed here.
    expect(JSON.stringify(localStorage) + document.cookie).not.toContain('former')
  })

  // A rejected fetch, a body of HTML and an empty body must all surface as Errors, for only those
  // reach showNoAnswer.
  test.each([
    ['no network', () => Promise.reject(new TypeError('Failed to fetch'))],
    ['a gateway', async () => new Response('<html>', { status: 502 })],
    ['a server at its limit', async () => new Response('', { status: 503 })],
  ])('%s refuses nobody: the member before stays signed in, and the page says so', async (_, answer) => {
    const tokenForms = await enter(answer)
    expect(noAnswer).toHaveBeenCalledOnce()
    expect(left).not.toHaveBeenCalled()
    expect(tokenForms.read()?.accessToken).toBe('former')
  })
})

// With plainTickets off the ticket kind is turned down before anything is requested, so the page
// neither asks nor leaves.
test.each(['commonAuth', 'freeAuth'] as const)("%s: an account name in a link is nobody's ticket", async (name) => {
  window.mrlEdition = { ...window.mrlEdition!, plainTickets: false }
  openAt('?ticketType=2&ticket=linxia&companyId=c-1')
  await (await import('./portal'))[name]()
  expect(asked).not.toHaveBeenCalled()
  expect(left).not.toHaveBeenCalled()
})

// What counts is the address after parsing: x/../back resolves to /back and passes, %2e%2e works
// like two dots and leads to /other, and whatever stands before an @ is user info, not the host.
// Query and fragment don't matter.
test.each([
  ['https://shop.example/back?a=1', true],
  ['https://shop.example/x/../back#here', true],
  ['https://shop.example/back/other', false],
  ['https://shop.example/back/../other', false],
  ['https://shop.example/back/%2e%2e/other', false],
  ['https://shop.example/backdoor', false],
  ['https://shop.example@evil.example/back', false],
  ['//shop.example/back', false],
  ['javascript:alert(1)', false],
])('a code for %s: %s', async (address, isAllowed) =>
  expect((await import('../shared/callBack')).isAllowedTarget(address)).toBe(isAllowed),
)

// The address reaches plainTarget still encoded once, as after the query's own decoding. callBack
// joins with & when there is a query already, with ? otherwise, and keeps the fragment last.
test('another service gets code and state as they were encoded, also when its address came encoded twice', async () => {
  const [{ plainTarget }, { callBack }] = await Promise.all([import('./oauth2Center'), import('../shared/callBack')])
  const target = plainTarget(encodeURIComponent('https://shop.example/back?a=1'))
  expect(callBack(target, 'x&y', 'p=q')).toBe('https://shop.example/back?a=1&code=x%26y&state=p%3Dq')
  expect(callBack('https://shop.example/back#here', 'x')).toBe('https://shop.example/back?code=x#here')
})
