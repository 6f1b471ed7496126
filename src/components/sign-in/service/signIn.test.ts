/*
 * Exercises captcha addresses and pictures, the logo and footer lines, the tenant's rules and the
 * choice of company, with real stores and storage and only the transport replaced. The current
 * company follows from `window`, the address and what is stored, so the tests set these before
 * they call anything. Where a test makes several calls, their order matters: each one works on the
 * company, member or lines that the one before left behind.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { setTransport } from '@/common/request/http'
import { getLearnPlatform } from '@/common/identity/localUser'
import { useHomeStore } from '@/common/stores/home/home.store'
import { useLoginStore } from '@/common/stores/login/login.store'
import { getVerificationCode } from './captcha'
import { canChooseCompany, chooseCompany, takeCompanyOfLink } from './company'
import { getConfigMsg, keepConfigMsg } from './configMsg'
import { captchaAddress } from './paths'
import { getRuleConfigs, isRegistrationOpen, keepSignInRules, orderWaysIn } from './rules'

// With `companyId` set, no company can be chosen and a link's company is ignored, so the tests
// about choosing blank it first.
beforeEach(() => {
  location.hash = ''
  Object.assign(window, {
    _domain_: 'https://learn.example.com/app/share',
    companyId: 'c',
    companyName: 'Tenant',
    _app_url_temp_root: '',
    mrlEdition: { key: '0123456789abcdef', multiBaseKey: '0123456789abcdef' },
  })
})

test('every captcha address asks for a new picture, of the chosen site and with encoded values', () => {
  vi.useFakeTimers({ now: 5000 })
  // Unencoded, the "&" in '7&x' would start a parameter of its own; the frozen clock makes `rid`
  // exactly 5000.
  expect(captchaAddress('7&x', 'k')).toBe(
    'https://learn.example.com/oauth/api/v1/captcha?rid=5000&organization_id=7%26x&captchaKey=k',
  )
  vi.setSystemTime(6000)
  window._app_url_temp_root = 'https://other.example.com/'
  // The chosen site loses its trailing slash and takes over only what follows "/api/" in the usual
  // address; without a key, `&captchaKey=` is left out altogether.
  expect(captchaAddress('7')).toBe('https://other.example.com/oauth/api/v1/captcha?rid=6000&organization_id=7')
  vi.useRealTimers()
})

test('a captcha picture that can’t be loaded leaves the one before', async () => {
  document.body.innerHTML = '<img id="captchaImg" src="data:,old">'
  vi.spyOn(console, 'warn').mockReturnValueOnce()
  // The request fails before `src` is assigned, and the error is caught and logged, which is why
  // `console.warn` is silenced once.
  setTransport(async () => ({ status: 500 }))
  await getVerificationCode('captchaImg', '/captcha')
  expect(document.querySelector('img')!.src).toBe('data:,old')
})

// Only the first colon splits, so '400-1:2' stays whole; without a colon the full text becomes the
// third line and the number is undefined.
test.each([
  ['服务热线:400-1:2', { msgThree: '服务热线', hotline: '400-1:2' }],
  ['400-1', { msgThree: '400-1', hotline: undefined }],
  ['', { msgThree: '', hotline: undefined }],
])('the edition’s hotline "%s"', (hotline, info) => {
  window.hotline = hotline
  // With nothing kept, the lines come from `window`.
  localStorage.setItem('APP_CONFIG_INFO', 'null')
  expect(getConfigMsg()).toMatchObject({ local: true, info })
})

test('the tenant’s lines count once they have a logo', () => {
  keepConfigMsg({ logoPath: 'a.png', msgOne: 'x' })
  // `logo` decides, not `logoPath`: without it no info is stored and the edition's lines are used.
  expect(getConfigMsg().local).toBe(true)
  keepConfigMsg({ logo: 1, logoPath: 'a.png', msgOne: 'x' })
  expect(getConfigMsg()).toMatchObject({
    companyId: 'c',
    companyName: 'Tenant',
    info: { logoPath: 'a.png', msgOne: 'x' },
  })
})

test('rules arrive as JSON text or plain words, and what others read of them is kept', async () => {
  // Strings go out as they are, so 'on' is not valid JSON and comes back as the plain word. The
  // rule whose value is null is dropped from the result.
  const value = (rule: unknown) => ({ value: typeof rule === 'string' ? rule : JSON.stringify(rule) })
  setTransport(async () => ({
    status: 200,
    body: {
      AGREEMENT_RULE: value({ en: { isAppUserCustom: 1 } }),
      LOGIN_PAGE_CONFIG: value({ thirdOauth: 2 }),
      PAGE_CHANGE_GREYED: value('on'),
      REGISTER_CONFIG: { value: null },
    },
  }))
  const rules = await getRuleConfigs({ keys: '', orgId: '' })
  expect(rules).toEqual({
    AGREEMENT_RULE: { en: { isAppUserCustom: 1 } },
    LOGIN_PAGE_CONFIG: { thirdOauth: 2 },
    PAGE_CHANGE_GREYED: 'on',
  })
  keepSignInRules(rules)
  expect(useHomeStore().agencyConfig).toEqual({ en: { isAppUserCustom: 1 } })
  expect(localStorage.getItem('useThirdAuth')).toBe('2')
})

// Only 2 closes registration, bare or in a record, as number or text; a missing rule becomes NaN,
// which differs from 2 and leaves it open.
test.each([
  [{ value: 2 }, false],
  [{ value: '2' }, false],
  [2, false],
  [{ value: 1 }, true],
  [undefined, true],
])('LOGIN_REGISTER_ABILITY %j: registration open %s', (ability, isOpen) => {
  expect(isRegistrationOpen({ LOGIN_REGISTER_ABILITY: ability })).toBe(isOpen)
})

test('the tenant orders and opens the ways in; one that it doesn’t name stays as it was', () => {
  const ways = [
    { field: 'a', isOpen: 0, order: 1 },
    { field: 'b', isOpen: 0, order: 2 },
    { field: 'c', isOpen: 0, order: 3 },
  ]
  // Text values are turned into numbers before sorting: 'b' moves to 0 and passes 'a', which keeps
  // its 1, while 'c' goes last with 9.
  const rules = {
    ACCOUNT_SCHEME_CONFIGURE: {
      loginConfiguration: [
        { field: 'b', isOpen: '1', order: '0' },
        { field: 'c', isOpen: 1, order: 9 },
      ],
    },
  }
  expect(orderWaysIn(ways, rules)).toEqual([
    { field: 'b', isOpen: 1, order: 0 },
    { field: 'a', isOpen: 0, order: 1 },
    { field: 'c', isOpen: 1, order: 9 },
  ])
  expect(orderWaysIn(ways, {})).toEqual(ways)
})

test('members choose their company only where neither edition nor address does', () => {
  expect(canChooseCompany()).toBe(false)
  window.companyId = ''
  expect(canChooseCompany()).toBe(true)
  location.hash = '#/login?organization=7'
  expect(canChooseCompany()).toBe(false)
})

test('another company brings its own logo, footer and id', () => {
  Object.assign(window, { companyId: '', companyName: '' })
  chooseCompany({ id: 'a', name: 'A' })
  keepConfigMsg({ logo: 'a', logoPath: 'a.png' })
  expect(getConfigMsg()).toMatchObject({ companyId: 'a', info: { logoPath: 'a.png' } })
  // The differing id drops the lines kept for 'a' before 'b' is stored, so the edition's own
  // return.
  chooseCompany({ id: 'b', name: 'B' })
  expect(getConfigMsg()).toMatchObject({ local: true })
})

test('a link takes guests to another company, but no member; who chooses one is signed out of the first', async () => {
  Object.assign(window, { companyId: '', companyName: '' })
  chooseCompany({ id: 'a', name: 'A' })
  useLoginStore().USER_SIGNIN({ tokenType: 'Bearer', accessToken: 'anna', expire: 600 })
  // Answers with company 'b' whatever ids are asked for.
  setTransport(async () => ({ status: 200, body: [{ id: 'b', name: 'B' }] }))
  location.hash = '#/register?organization=b'
  await takeCompanyOfLink()
  expect([getLearnPlatform().companyId, useLoginStore().isLogin]).toEqual(['a', true])
  // Unlike the link, an explicit choice of another id ends the session of the signed-in member.
  chooseCompany({ id: 'b', name: 'B' })
  expect([getLearnPlatform().companyId, useLoginStore().isLogin]).toEqual(['b', false])
  chooseCompany({ id: 'a', name: 'A' })
  // Nobody is signed in any more, so the link counts now, here under the third parameter name that
  // is tried.
  location.hash = '#/login?companyId=b/'
  await takeCompanyOfLink()
  expect(getLearnPlatform().companyId).toBe('b')
})
