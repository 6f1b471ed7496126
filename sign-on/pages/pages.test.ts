import { beforeEach, expect, test, vi } from 'vitest'

const left = vi.fn()
const alerts = vi.fn()
const asked = vi.fn()
const token = { token_type: 'Bearer', access_token: 'a__b=', expires_in: 600, userid: '7', state: 'c-1' }

beforeEach(() => {
  vi.clearAllMocks()
  vi.resetModules()
  document.cookie = 'cacheLoginToken=; path=/; max-age=0'
  window.mrlEdition = { ticketKey: 'an edition key of 32 characters..', multiBaseKey: 'sixteen letters.', redirectTargets: ['https://shop.example/back'] }
  vi.stubGlobal('alert', alerts)
  vi.spyOn(console, 'warn').mockImplementation(() => undefined)
  vi.spyOn(navigator, 'userAgent', 'get').mockReturnValue('Android Mobile')
  vi.stubGlobal('fetch', async (address: string) => {
    asked(address)
    return address.includes('message-notice') ? new Response('{"errorCode":500}', { status: 500 }) : new Response(JSON.stringify(token))
  })
  vi.doMock('../shared/view', () => ({ leave: left, hideLoading: vi.fn(), showResult: vi.fn(), openWindow: vi.fn() }))
})

const openAt = (search: string) => history.replaceState(null, '', `/${search}`)

test('a member whose message can\'t be found is signed in all the same, and the app knows that somebody new is here', async () => {
  localStorage.setItem('save_cookie', 'authorization=Bearer__former')
  openAt('?code=1&state=c-1,/rank&msgId=9')
  await (await import('./auth')).signOn()
  expect(alerts).not.toHaveBeenCalled()
  expect(left.mock.calls[0]![0]).toMatch(/#\/qrScan\?autoPath=%2Frank$/)
  expect(document.cookie).toContain('authorization=Bearer__a__b=')
  expect(localStorage.getItem('save_cookie')).toBeNull()
})

test('a kept sign-in serves the account that it belongs to, and no messenger\'s code', async () => {
  const { commonAuth } = await import('./portal')
  const requests = async (search: string) => {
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
})

test('another service gets code and state as they were encoded, also when its address came encoded twice', async () => {
  const [{ plainTarget }, { callBack }] = await Promise.all([import('./oauth2Center'), import('../shared/callBack')])
  const target = plainTarget(encodeURIComponent('https://shop.example/back?a=1'))
  expect(callBack(target, 'x&y', 'p=q')).toBe('https://shop.example/back?a=1&code=x%26y&state=p%3Dq')
})
