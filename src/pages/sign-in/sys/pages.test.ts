/*
 * Tests the addresses that the sign-in pages build or accept: the way out to a messenger and the
 * page to return to, which outside addresses may be shown, and where a waiting page leads. They
 * are tables of input and result, apart from the first, which compares one whole address because
 * the order of its parameters matters.
 */
import { expect, test } from 'vitest'
import { createMemoryHistory, createRouter } from 'vue-router'
import { setRouter } from '@/common/navigation/navigation'
import { authorizeAddress, authorizeState } from './authorized/authorizeAddress'
import { isWebAddress } from '@/common/navigation/webAddress'
import { blockedPage } from './errors/waitForRoom'

test('the messenger gets its parameters in its own order, and no value can add another', () => {
  const address = authorizeAddress('https://m.example/authorize?', {
    appid: 'wx1',
    redirect_uri: 'https://a.example/app/wechat/auth.html',
    connect_redirect: '1',
    state: '7&scope=x',
    scope: 'snsapi_userinfo',
    response_type: 'code',
  })
  expect(address).toBe(
    'https://m.example/authorize?appid=wx1&redirect_uri=https%3A%2F%2Fa.example%2Fapp%2Fwechat%2Fauth.html&connect_redirect=1&state=7%26scope%3Dx&scope=snsapi_userinfo&response_type=code#wechat_redirect',
  )
})

// Inside the state `&` becomes `@`, so an `@` or comma in a value has to be escaped to stay
// distinct from the separators. The last page, 133 characters long, is left out whole and not cut.
test.each([
  ['/rank/7?a=1&b=x@y,z', '7,/rank/7?a=1@b=x%40y%2Cz'],
  ['rank', '7,/rank'],
  [undefined, '7'],
  ['/', '7'],
  [`/search?text=${'x'.repeat(120)}`, '7'],
])('the page %s travels through the messenger as %s', (page, state) => expect(authorizeState('7', page)).toBe(state))

// The scheme has to stand at the very start and the host needs a dot, hence the refusal of a
// leading space and of `localhost`.
test.each([
  ['https://a.example/x?y', true],
  ['HTTP://a.example', true],
  ['ftp://files.example.org', true],
  ['https://localhost', false],
  ['javascript:alert(1)//https://a.example', false],
  [' https://a.example', false],
  ['//a.example', false],
  ['', false],
])('outside address "%s": %s', (address, isShown) => expect(isWebAddress(address)).toBe(isShown))

test.each([
  ['"/rank?x=1"', { path: '/rank?x=1' }],
  [{ path: '/rank?x=1', params: { isScanned: true } }, { path: '/rank?x=1' }],
  [
    { name: 'confirm', query: { id: '1' }, params: { place: '7', isScanned: true } },
    { path: '/confirm/7', query: { id: '1' } },
  ],
])('a waiting page opened with %j leads to %j', (to, page) => {
  // A page given by name is resolved against these routes: `place` becomes part of the path, while
  // `isScanned`, which the path doesn't name, is lost.
  setRouter(
    createRouter({
      history: createMemoryHistory(),
      routes: [{ path: '/confirm/:place', name: 'confirm', component: {} }],
    }),
    async () => undefined,
  )
  expect(blockedPage(typeof to === 'string' ? to : JSON.stringify(to))).toEqual(page)
})
