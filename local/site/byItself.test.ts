// @vitest-environment node
import { readFileSync } from 'node:fs'
import { expect, test } from 'vitest'
import { asksByItself } from './byItself'

/** The map that SERVICE.md gives to nginx: the first pattern that fits decides. */
const lines = [...readFileSync('SERVICE.md', 'utf8').matchAll(/^ +"~(.*)" ([01]);$/gm)]
/**
 * The pattern sees the kind and the path joined by a space, such as "image /files/x", so the order
 * of the lines in SERVICE.md matters. If none fits, the comparison with undefined gives false: let
 * through.
 */
const isRefusedByHost = (dest: string, path: string) =>
  lines.find(([, pattern]) => new RegExp(pattern!).test(`${dest} ${path}`))?.[2] === '1'

// Each row has to hold for both rule sets, so a change to one without the other fails here.
test.each([
  ['document', '/api/v1/human/task/study-reminder', true],
  ['image', '/gwapi/v1/paas-mgr/page', true],
  ['script', '/oauth/api/v1/logout', true],
  ['image', '/davinci/api/v3/x', true],
  ['image', '/api/v1/human/file/..;/task/study-reminder', true],
  ['image', '/files/..;/api/v1/human/task/study-reminder', true],
  ['image', '/api/v1/human/task/study-reminder;/captcha', true],
  ['', '/api/v1/human/task/study-reminder', false],
  ['empty', '/api/v1/human/task/study-reminder', false],
  ['websocket', '/api/v1/ws/', false],
  ['image', '/api/v1/human/file/preview/1', false],
  ['video', '/api/v1/file-agent/file/cloud/index.m3u8', false],
  ['script', '/gwapi/v1/components/dist/outer-component-library.umd.min.js', false],
  ['image', '/oauth/api/v1/captcha', false],
  ['iframe', '/files/packages/api/index.html', false],
])('a request for "%s" to %s: refused here and by the tenant’s host: %s', (dest, path, isRefused) => {
  // An empty kind leaves the header out, and asksByItself falls back to "empty". Passing "" itself
  // would count as a kind that loads, and be refused.
  expect(asksByItself(path, dest ? { 'sec-fetch-dest': dest } : {})).toBe(isRefused)
  expect(isRefusedByHost(dest, path)).toBe(isRefused)
})

test('the tenant’s host refuses slashes that some back-ends never see', () => {
  // Without such a line in SERVICE.md, exec gives null and the destructuring throws, which fails
  // the test.
  const [, hidden] = /\$request_uri ~\* "(.*?)"/.exec(readFileSync('SERVICE.md', 'utf8'))!
  const refused = [
    '/api/v1/human/task/x;y%2f..%2f..%2ffile%2fz?a=1',
    '/api/v1/x;%5Cfile',
    '/files/..%5Capi/v1/x',
    '/a%2Fb',
    '/a?b=;%2F',
  ].filter((path) => new RegExp(hidden!, 'i').test(path))
  expect(refused).toHaveLength(3)
})
