import { beforeEach, expect, test } from 'vitest'
import { addQuery, isOwnSite, resolveAddress } from './address'
import { parseJson } from './json'

beforeEach(() => {
  window._domain_ = 'https://a.example/app/share'
})

test.each([
  ['api/v1/system/topic/ids', undefined, 'https://a.example/api/v1/system/topic/ids'],
  ['/system/file/cropper-upload', undefined, 'https://a.example/api/v1/system/file/cropper-upload'],
  ['aggregation/rank/credit/week', undefined, 'https://a.example/api/v1/aggregation/rank/credit/week'],
  ['oauth/org-find-childs', undefined, 'https://a.example/api/v1/oauth/org-find-childs'],
  ['/oauth/api/v1/register', undefined, 'https://a.example/oauth/api/v1/register'],
  ['/gwapi/v1/workflow/count', undefined, 'https://a.example/gwapi/v1/workflow/count'],
  [
    '/data-dashboard-info/dashboard/show',
    '/davinci/api/v3/',
    'https://a.example/davinci/api/v3/data-dashboard-info/dashboard/show',
  ],
  ['api/v1/system/topic/ids', 'gwapi/v1/', 'https://a.example/api/v1/system/topic/ids'],
  ['http://other.example/x.json', undefined, 'http://other.example/x.json'],
])('%s under %s', (url, baseURL, address) => {
  expect(resolveAddress(url, baseURL)).toBe(address)
})

test.each([
  ['https://a.example/oauth/api/v1/register', true],
  ['//a.example/api/v1/x', false], // The page is served over http here.
  ['https://a.example.evil.example/api/v1/x', false],
  ['https://a.example@evil.example/api/v1/x', false],
  ['http://a.example/api/v1/x', false],
])("the tenant's own site: %s is %s", (url, isOwn) => {
  expect(isOwnSite(url)).toBe(isOwn)
})

test("a site below a path doesn't share its token with its neighbours", () => {
  localStorage.setItem('_app_url_temp_root', 'https://a.example/one')
  expect(
    ['https://a.example/one/api/v1/x', 'https://a.example/one/../two/x', 'https://a.example/onetwo/x'].map(isOwnSite),
  ).toEqual([true, false, false])
})

test('query values survive the way to the server', () => {
  const params = {
    name: 'R&D 100%+',
    picture: 'a+/b==',
    ids: ['1', '2'],
    config: { a: 1 },
    empty: '',
    none: undefined,
    gone: null,
  }
  const url = new URL(addQuery('https://a.example/x?first=1', params))
  expect(Object.fromEntries(url.searchParams)).toEqual({
    first: '1',
    name: 'R&D 100%+',
    picture: 'a+/b==',
    ids: '1,2',
    config: '{"a":1}',
    empty: '',
  })
})

test.each([
  ['{"id":1234567890123456789,"n":-12345678901234567}', { id: '1234567890123456789', n: '-12345678901234567' }],
  ['[1234567890123456789,123456789012345]', ['1234567890123456789', 123456789012345]],
  ['1234567890123456789', '1234567890123456789'],
  [
    '{"rate":0.1234567890123456789,"big":1234567890123456789.5,"id": 1234567890123456789 }',
    { rate: 0.1234567890123456789, big: 1234567890123456789.5, id: '1234567890123456789' },
  ],
  [
    String.raw`{"text":"he said \"id\":1234567890123456789,\\","id":1234567890123456789}`,
    { text: String.raw`he said "id":1234567890123456789,` + '\\', id: '1234567890123456789' },
  ],
])('long integers arrive as text: %s', (text, value) => {
  expect(parseJson(text)).toEqual(value)
})
