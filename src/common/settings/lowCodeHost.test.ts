import { afterEach, expect, test } from 'vitest'
import { isLowCodeHost, lowCodeHost } from './lowCodeHost'

afterEach(() => {
  localStorage.clear()
  delete window.mrlEdition
})

test('component files come from the site and from the host that the edition names, whatever a link has stored', () => {
  window.mrlEdition = { key: '', multiBaseKey: '', lowCodeHost: 'https://parts.tenant.test/paas/' }
  const asked: [string, boolean][] = [
    [location.origin, true],
    ['/dist', true],
    ['https://parts.tenant.test/dist/x.js', true],
    ['https://parts.tenant.test.evil.test/', false],
    ['https://evil.test/?https://parts.tenant.test', false],
    ['//evil.test', false],
    ['javascript:alert(1)', false],
  ]
  expect(asked.map(([address]) => [address, isLowCodeHost(address)])).toEqual(asked)

  expect(lowCodeHost()).toBe('https://parts.tenant.test/paas')
  localStorage.setItem('comp-host', 'https://evil.test')
  expect(lowCodeHost()).toBe('https://parts.tenant.test/paas')
  localStorage.setItem('comp-host', 'https://parts.tenant.test')
  expect(lowCodeHost()).toBe('https://parts.tenant.test')
})
