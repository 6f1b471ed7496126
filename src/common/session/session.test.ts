/*
 * Takes a session through its start, its shared loads, its end and its restoring, with server,
 * navigation and feedback stubbed. The transport set by `open` reads the member from the token in
 * the header, so an answer shows in whose name it was asked. Stores, root record and loads outlive
 * a single test, so the session is ended and storage emptied before each one. Outcomes are read
 * from the stores, browser storage, the addresses in `asked` and the calls of `openPage` and
 * `toast`.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { toast } from '@/common/feedback/feedback'
import { currentPage, openPage } from '@/common/navigation/navigation'
import { tellRefusedToken } from '@/common/request/expired'
import { setTransport } from '@/common/request/http'
import { dropSilentRequests } from '@/common/request/silent'
import { root } from '@/common/root'
import { useHomeStore } from '@/common/stores/home/home.store'
import { useLoginStore } from '@/common/stores/login/login.store'
import { useSysStore } from '@/common/stores/sys/sys.store'
import { watchSession } from './expired'
import {
  endSession,
  getLocalUserInfo,
  logout,
  onSessionChange,
  restoreSession,
  startSession,
  toLogin,
  tokenForms,
  whenFirstData,
  whenRules,
  whenSettings,
} from './session'

vi.mock('@/common/feedback/feedback', () => ({ toast: vi.fn(), showFailure: vi.fn() }))
// Nothing navigates: `openPage` only records where the app would go, and a guard handed to
// `beforeEach` isn't run.
vi.mock('@/common/navigation/navigation', () => ({
  openPage: vi.fn(() => Promise.resolve()),
  currentPage: vi.fn(),
  useAppRouter: () => ({ beforeEach: vi.fn() }),
}))

const tokenOf = (member: string) => ({ access_token: member, token_type: 'Bearer', expires_in: 3600, userid: member })

/** A site that knows the member by the token; `refused` names paths that fail. */
let refused: Record<string, unknown> = {}
const asked: string[] = []
const open = (): void =>
  setTransport(async ({ url, headers }) => {
    asked.push(url)
    // Found by key, so a path with an empty body, as in `{ 'human/home/first': {} }`, fails as
    // well.
    const failing = Object.keys(refused).find((path) => url.includes(path))
    if (failing) return { status: 422, body: refused[failing] }
    // "Bearer__anna" gives "anna"; a request without a token gets answers without a member.
    const id = headers.Authorization?.replace('Bearer__', '')
    const currentUser = id ? { id, fullName: id.toUpperCase(), rootOrganization: { id: 'root' } } : undefined
    const answers: Record<string, unknown> = {
      'setting/config': {
        organization: { id: 'root' },
        currentUser: id && { id, rootOrganization: { id: 'root' } },
      },
      'human/home/first': { currentUser, organization: { id: 'root', name: 'Tenant' } },
      getkeys: { SHARE_CONFIG: { value: '{"qq":1}' }, CURRENCY_RULE_CONFIG: { value: '{"currencyName":"coin"}' } },
    }
    // A path that isn't listed, such as the cloud file configuration, is answered with `{}`, which
    // the loads accept because it is truthy.
    return { status: 200, body: answers[Object.keys(answers).find((path) => url.includes(path)) ?? ''] ?? {} }
  })

beforeEach(() => {
  Object.assign(window, {
    _domain_: 'https://learn.example.com/app/share',
    companyId: 'c',
    companyName: 'Tenant',
    mrlEdition: { key: '0123456789abcdef', multiBaseKey: '0123456789abcdef' },
  })
  // Ended before storage is emptied, so that whatever the ending writes there goes too.
  endSession()
  localStorage.clear()
  sessionStorage.clear()
  refused = {}
  // Emptied in place, since the transport pushes into this same array.
  asked.length = 0
  vi.clearAllMocks()
  vi.mocked(currentPage).mockReturnValue({ query: {} } as never)
  open()
})

test('a session start stores the token, remembers the sign-in and brings the tenant and the member', async () => {
  root.loaded = true
  useSysStore().MASK()
  const starting = startSession(tokenOf('anna'), { name: 'anna@x' })
  // Checked before anything is awaited: the sign-in holds at once, while the settings are still on
  // their way.
  expect(useLoginStore()).toMatchObject({ isLogin: true, authorization: 'Bearer__anna' })
  expect(useSysStore().loading).toBe(true)
  expect(getLocalUserInfo()).toMatchObject({ _uname: 'anna@x', _upwd: '', _companyname: 'Tenant', userid: 'anna' })
  expect(await starting).toBe(true)
  await Promise.all([whenFirstData(), whenRules()])
  // `fullName` comes with the first data alone. What is known is spread over the newcomer, so the
  // member is the same whichever answer arrives first.
  expect(root.global).toMatchObject({ currentUser: { id: 'anna', fullName: 'ANNA' }, organization: { id: 'root' } })
  expect(useSysStore()).toMatchObject({ shareConfig: { qq: 1 }, currencyName: 'coin', loading: false })
  expect(root.loaded).toBe(false)
  expect(localStorage.getItem('CURRENCY_RULE_CONFIG')).toBe('{"currencyName":"coin"}')
})

// A typed "Other" differs from the edition's "Tenant", so the id "c" would name the wrong company
// and is left out. With neither id nor name the address has no query at all.
test.each([
  ['the edition’s own company', 'c', undefined, 'id=c&company_name=Tenant'],
  ['one that was typed', 'c', 'Other', 'company_name=Other'],
  ['none yet', '', undefined, undefined],
])('settings of %s are asked for by what is known of it', async (_, companyId, companyName, query) => {
  Object.assign(window, { companyId, companyName: companyId && 'Tenant' })
  await startSession(tokenOf('anna'), { companyName })
  expect(asked.find((url) => url.includes('setting/config'))?.split('?')[1]).toBe(query)
})

test('settings that cannot be loaded leave the member signed in, and say so once', async () => {
  // The message is the server's internal one; the toast expected below has a general text instead.
  refused = { 'setting/config': { errorCode: 4711, message: 'NullPointerException' } }
  useSysStore().MASK()
  expect(await startSession(tokenOf('anna'))).toBe(false)
  expect(useLoginStore().isLogin).toBe(true)
  expect(tokenForms.read()?.accessToken).toBe('anna')
  expect(useSysStore().loading).toBe(false)
  expect(toast).toHaveBeenCalledExactlyOnceWith('操作失败，请稍后重试', { duration: 3000 })
})

test('everybody shares one load; a failed one is asked again', async () => {
  // Two calls at once share the running promise, and the third gets the same one after it has
  // settled: one request in all.
  await Promise.all([whenRules(), whenRules()])
  await whenRules()
  expect(asked.filter((url) => url.includes('getkeys'))).toHaveLength(1)
  // A failure clears the running promise, so the call after it asks the server again.
  refused = { 'human/home/first': {} }
  await expect(whenFirstData()).rejects.toMatchObject({ status: 422 })
  refused = {}
  expect(await whenFirstData()).toMatchObject({ organization: { id: 'root' } })
})

test('an empty answer is none: the next who asks gets what the service says by then', async () => {
  const loads = [whenSettings, whenRules, whenFirstData]
  // For the settings, `data &&` passes the empty string on; spread into an object with the cloud
  // configuration it would count as an answer.
  setTransport(async () => ({ status: 200, body: '' }))
  for (const load of loads) await expect(load()).rejects.toMatchObject({ status: 0 })
  open()
  for (const load of loads) expect(await load()).toBeTruthy()
})

test('what never answered is asked again once somebody else has dropped it', async () => {
  let tries = 0
  // The first try hangs until its signal aborts; later ones are answered at once.
  setTransport(({ signal }) =>
    tries++
      ? Promise.resolve({ status: 200, body: { SHARE_CONFIG: { value: '{}' } } })
      : new Promise((_, reject) => signal!.addEventListener('abort', reject)),
  )
  const early = whenRules()
  await vi.waitFor(() => expect(tries).toBe(1))
  // With a patience of 0 any open question is old enough to be dropped.
  dropSilentRequests(0)
  // Asked before the rejection has been handled, so it joins the first load. That one then asks
  // again for both, which makes two tries, not three.
  const late = whenRules()
  expect([await early, await late]).toEqual(Array(2).fill({ SHARE_CONFIG: { value: '{}' } }))
  expect(tries).toBe(2)
})

test('signing out leaves nothing of the member, and the next one sees nothing of the first', async () => {
  const empty = vi.fn()
  const end = onSessionChange(empty)
  await startSession(tokenOf('anna'))
  await whenFirstData()
  useHomeStore().HOME_SET_USER_DATAS({ id: 'anna' })
  useSysStore().ADD_KEEP_ROUTE('ProfileMain')
  localStorage.setItem('fromWxAuth', '2')
  // The start of the session may have called it too; only the sign-out is to count.
  empty.mockClear()

  await logout()
  expect(openPage).toHaveBeenCalledWith(expect.objectContaining({ path: '/login' }), { replace: true })
  expect(empty).toHaveBeenCalledOnce()
  expect(root.global.currentUser).toBeUndefined()
  expect(useLoginStore()).toMatchObject({ isLogin: false, authorization: '' })
  expect(useHomeStore()).toMatchObject({ homeUserFirstDatas: undefined, homeUserDatas: undefined })
  expect(useSysStore().keepAliveList).toEqual([])
  // `toEqual` passes over undefined fields, so this holds for an answer whose `currentUser` is
  // undefined.
  expect(useSysStore().settingData).toEqual({ organization: { id: 'root' }, cloudFileConfig: {} })
  expect(document.cookie).not.toContain('anna')
  // Keys are searched along with values, so an entry named after the member would be found too.
  expect(JSON.stringify({ ...localStorage }) + JSON.stringify({ ...sessionStorage })).not.toContain('anna')
  expect(localStorage.getItem('fromWxAuth')).toBe('logout')

  await startSession(tokenOf('ben'))
  expect((await whenFirstData()).currentUser?.id).toBe('ben')
  expect(root.global.currentUser).toMatchObject({ id: 'ben', fullName: 'BEN' })
  end()
})

test("what the first member asked for arrives as the second one's", async () => {
  const overtaken = startSession(tokenOf('anna'))
  // Asked with Anna's token. When her answer comes, her load is no longer the running one, so it
  // resolves with Ben's instead.
  const early = whenFirstData()
  await Promise.all([overtaken, startSession(tokenOf('ben'))])
  expect((await early).currentUser?.id).toBe('ben')
  expect(root.global.currentUser?.id).toBe('ben')
})

// Runs while the tests are being collected, so the session is watched in the tests above as well.
watchSession()
test.each([
  ['anna', '/exam/7'],
  ['ben', '/'],
])('after a session that ended by itself %s comes to %s', async (member, page) => {
  // `position` is the place in the history that signing out notes, and `params` is what the wanted
  // page got beside its address.
  history.replaceState({ position: 3, params: { mobile: '138' } }, '')
  await startSession(tokenOf('anna'))
  vi.mocked(currentPage).mockReturnValue({ path: '/exam/7', fullPath: '/exam/7' } as never)
  // Must be the token in use: a refusal of any other is ignored as already dealt with.
  tellRefusedToken('Bearer__anna')
  expect(openPage).toHaveBeenCalledExactlyOnceWith(
    { path: '/login', query: { redirect: '/exam/7' }, params: { mobile: '138' } },
    { replace: true },
  )
  // The way to sign-in has been counted; the next expectation is about the way back alone.
  vi.mocked(openPage).mockClear()
  vi.mocked(currentPage).mockReturnValue({ query: { redirect: '/exam/7' } } as never)
  await toLogin({ tokenMap: tokenOf(member) })
  // Both bring the same `redirect`, but only Anna, whose session it was, returns to the exam with
  // its params. Ben starts at the home with none.
  expect(openPage).toHaveBeenCalledExactlyOnceWith(
    { path: page, params: member === 'anna' ? { mobile: '138' } : {} },
    { replace: true },
  )
  expect(sessionStorage.getItem('signedOutAt')).toBe(member === 'anna' ? null : '3')
})

test('at start the cookie of a landing page wins over an older sign-in and refills every form', async () => {
  await startSession(tokenOf('anna'))
  await whenFirstData()
  // The value itself ends in "=", so it has to survive being cut from its name.
  document.cookie = 'authorization=Bearer__b__en=; path=/'
  localStorage.setItem('cache_login_key', JSON.stringify({ userid: 'ben' }))
  expect(restoreSession()).toBe(true)
  expect(localStorage.getItem('localStorage_cache_user_data')).toBeNull()
  expect(localStorage.getItem('save_cookie')).toBe('authorization=Bearer__b__en=')
  expect(useLoginStore().authorization).toBe('Bearer__b__en=')
  expect(getLocalUserInfo()?.userid).toBe('ben')
})

test('a token whose time is over is no sign-in, except where there is no network to get another by', async () => {
  await startSession({ ...tokenOf('anna'), expires_in: -1 })
  // Offline for one reading only: the first restoring keeps the outdated token, the second finds
  // the network and drops it.
  vi.spyOn(navigator, 'onLine', 'get').mockReturnValueOnce(false)
  expect([restoreSession(), useLoginStore().isLogin]).toEqual([true, true])
  expect(restoreSession()).toBe(false)
  expect(useLoginStore().isLogin).toBe(false)
  expect(localStorage.getItem('save_cookie')).toBeNull()
})

// The kept path goes before `redirect`, and that before `loginPath`; the first that is allowed
// wins. "/profile/setting" is passed over, so "/task" is taken. "/study/course/url" leads outside
// only with a query, and "/recognitionSetting" merely begins like a page around sign-in.
test.each([
  ['/kept', { redirect: '/rank/7?x=1', loginPath: '/home' }, '/kept'],
  ['', { redirect: '/rank/7?x=1', loginPath: '/home' }, '/rank/7?x=1'],
  ['', { redirect: '/profile/setting', loginPath: '/task' }, '/task'],
  ['message/details/7', {}, '/message/details/7'],
  ['', { redirect: '/login?redirect=/login' }, '/'],
  ['', { redirect: '/jumpOut/https%3A%2F%2Fforeign.test' }, '/'],
  ['', { redirect: '//JumpOut/x', loginPath: 'home/jumpOut?address=https://foreign.test' }, '/'],
  ['', { redirect: '/home/discovery?address=https%3A%2F%2Fforeign.test' }, '/'],
  [
    '',
    { redirect: '/study/course/url?url=https%3A%2F%2Fforeign.test', loginPath: '/study/course/url' },
    '/study/course/url',
  ],
  ['', { redirect: '/recognitionSetting' }, '/recognitionSetting'],
  ['', {}, '/'],
])('after sign-in: kept path "%s" and query %j lead to %s', async (kept, query, page) => {
  useLoginStore().CHANGE_AFTER_ROUTER_PATH(kept)
  vi.mocked(currentPage).mockReturnValue({ query } as never)
  await toLogin({ tokenMap: tokenOf('anna') })
  expect(openPage).toHaveBeenCalledExactlyOnceWith(expect.objectContaining({ path: page }), { replace: true })
  // Asked once: left in the store, it would decide the next sign-in too.
  expect(useLoginStore().afterRouterPath).toBe('')
})
