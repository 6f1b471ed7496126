import { expect, test } from 'vitest'
import { authorizeAddress } from './authorized/authorizeAddress'
import { isWebAddress } from './errors/webAddress'

test('the messenger gets its parameters in its own order, and no value can add another', () => {
  const address = authorizeAddress('https://m.example/authorize?', { appid: 'wx1', redirect_uri: 'https://a.example/app/wechat/auth.html', connect_redirect: '1', state: '7&scope=x', scope: 'snsapi_userinfo', response_type: 'code' })
  expect(address).toBe('https://m.example/authorize?appid=wx1&redirect_uri=https%3A%2F%2Fa.example%2Fapp%2Fwechat%2Fauth.html&connect_redirect=1&state=7%26scope%3Dx&scope=snsapi_userinfo&response_type=code#wechat_redirect')
})

test.each([
  ['https://a.example/x?y', true], ['HTTP://a.example', true], ['ftp://files.example.org', true],
  ['https://localhost', false], ['javascript:alert(1)//https://a.example', false], [' https://a.example', false], ['//a.example', false], ['', false],
])('outside address "%s": %s', (address, isShown) => expect(isWebAddress(address)).toBe(isShown))
