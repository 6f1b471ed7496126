/*
 * Checks how stored paths become full addresses for pictures, files, previews, shared pages and
 * SCORM packages, along with small helpers for host names, lists and query values. Each test
 * starts from the same window values and store settings, and those that need others change them in
 * their own body. The test of `getJson` puts in a transport that records each request and answers
 * it on the spot.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { setTransport } from '@/common/request/http'
import { useSysStore } from '@/common/stores/sys/sys.store'
import {
  getCloudFilePreUrl,
  getFilePreviewUrl,
  getModuleCoverUrl,
  getModuleCoverUrlNotCDN,
  getQueryStringByUrl,
  getResourceUrl,
  handlePath,
  imgRedirectToCDN,
  isHostName,
  rootPath,
  uniqueArray,
} from './addresses'
import { convertShareUrlURL } from '@/common/settings/shareLinks'
import { getScormCloudFileUrl } from '@/common/settings/scorm'
import { getJson } from '@/common/settings/readFile'

/**
 * Some bases end in a slash and some don't, so the expected addresses also show that exactly one
 * slash joins base and path.
 */
const settingData = {
  resourceConfigs: [
    { id: 'default', viewUrl: 'https://files.example.com', cdnViewUrl: 'https://cdn.example.com/f/' },
    { id: '7', viewUrl: 'https://seven.example.com/' },
  ],
  cloudPreviewAddress: 'https://cloud.example.com',
  cloudCdnPreviewAddress: 'https://cdn.example.com/cloud/',
  courseScormWebUrl: 'https://scorm.example.com',
}
beforeEach(() => {
  window._domain_ = 'https://learn.example.com/app/share'
  window.mrlEdition = { key: '0123456789abcdef', multiBaseKey: '0123456789abcdef' }
  useSysStore().$reset()
  useSysStore().SYSTEM_SET_SETTING_DATA(settingData)
})

// The fourth argument picks the cloud addresses as the number 1; the string '1' stays with the
// stored configuration. Spaces are taken out of the path, also inside it, an absolute address gets
// no base, and an unknown configuration such as 'gone' leaves the path bare.
test.each([
  [['', 'viewUrl', 'a/b.png'], 'https://files.example.com/a/b.png'],
  [['7', 'viewUrl', '/a/b.png'], 'https://seven.example.com/a/b.png'],
  [['', 'viewUrl', 'a b.png', 1], 'https://cloud.example.com/ab.png'],
  [['', 'cdnViewUrl', 'a.png', 1], 'https://cdn.example.com/cloud/a.png'],
  [['', 'viewUrl', 'a.png', '1'], 'https://files.example.com/a.png'],
  [['7', 'viewUrl', ' https://x.example.com/a b.png '], 'https://x.example.com/ab.png'],
  [['', 'courseScormWebUrl'], 'https://scorm.example.com'],
  [['', 'viewUrl'], 'https://files.example.com'],
  [['gone', 'viewUrl', 'a.png'], 'a.png'],
] as const)('the address of a stored file %j', (args, address) => {
  expect(getResourceUrl(...(args as unknown as Parameters<typeof getResourceUrl>))).toBe(address)
})

test('pictures come through the content network unless they must not', () => {
  expect(getModuleCoverUrl('default/a.png', 'course')).toBe('https://cdn.example.com/f/default/a.png')
  expect(getModuleCoverUrlNotCDN('/default/a.png', 'course')).toBe('https://files.example.com/default/a.png')
  expect(imgRedirectToCDN('default/a.png')).toBe('https://files.example.com/default/a.png')
  expect(rootPath(imgRedirectToCDN('default/a.png', true))).toBe('https://cdn.example.com/f/default/a.png')
  // `source=2` in the path's own query leads to the cloud address, though configuration 7 has a
  // base of its own, and the query is gone from the result.
  expect(getModuleCoverUrl('default/a.png?source=2&configId=7')).toBe('https://cloud.example.com/default/a.png')
  expect(getModuleCoverUrl('data:image/png;base64,AA')).toBe('data:image/png;base64,AA')
  expect(rootPath('')).toBe('')
})

test.each([
  'https://learn.example.com/api/v1/human/task/study-reminder?content=x',
  '../api/v1/human/task/study-reminder',
])('whoever sees the picture %s asks no service', (path) => {
  // With the file store on the tenant's own host, the host can't tell a picture from a service,
  // and `../api` after `/files` would climb to the service path.
  useSysStore().SYSTEM_SET_SETTING_DATA({
    resourceConfigs: [{ id: 'default', viewUrl: 'https://learn.example.com/files' }],
  })
  for (const address of [getModuleCoverUrl, getModuleCoverUrlNotCDN])
    expect(address(path, 'user')).toBe(getModuleCoverUrl('', 'user'))
})

test('what has no picture gets the default one of its kind, which comes with the app like other engine pictures', () => {
  expect(getModuleCoverUrl('', 'subject')).toBe(rootPath('/engine/images/defaultCovers/default_spceial.jpg'))
  expect(getModuleCoverUrl(null, 'voice_pdf')).toBe(getModuleCoverUrl(null, 'cover_pdf'))
  expect(new URL(rootPath('/engine/images/empty.png')).origin).toBe(location.origin)
})

test('a path made absolute', () => {
  expect(['default/a.mp4', '/app/share/agreement.html', 'https://x.example/a', ''].map(handlePath)).toEqual([
    'https://files.example.com/default/a.mp4',
    'https://learn.example.com/app/share/agreement.html',
    'https://x.example/a',
    '',
  ])
})

test("without settings a stored file lies on the tenant's site", () => {
  // Takes back the settings from `beforeEach`; the base is then the origin of `_domain_`, without
  // its `/app/share`.
  useSysStore().$reset()
  expect(getModuleCoverUrl('default/a.png')).toBe('https://learn.example.com/default/a.png')
  expect(handlePath('default/a.mp4')).toBe('https://learn.example.com/default/a.mp4')
  expect(getCloudFilePreUrl({ url: 'default/a.pdf', configId: 'c', source: 3 })).toBe(
    'https://learn.example.com/default/a.pdf',
  )
})

test('a viewer gets the whole token in the address', () => {
  // Just the first `__` parts the scheme from the token: `a__b=c+d` stays whole, and `=` and `+`
  // are encoded, since a bare `+` in a query can be read as a space.
  localStorage.setItem('save_cookie', 'authorization=Bearer__a__b=c+d')
  expect(getFilePreviewUrl('12')).toBe(
    'https://learn.example.com/api/v1/human/file/preview/12?access_token=a__b%3Dc%2Bd',
  )
})

test('public links', () => {
  const page = '#/qDetails/7/2?id=7'
  expect(convertShareUrlURL(page)).toBe(page)
  Object.assign(window, { mrlContainer: {} })
  expect(convertShareUrlURL(page)).toBe(`https://learn.example.com/app/share/${page}`)
  // With a share platform set, the page moves to its host: `/saas/app/share` becomes
  // `/saas/share/`, and the tenant travels along as `domain` and `key`.
  window._domain_ = 'https://www.acme.example.com/saas/app/share'
  window.mrlEdition = { sharePlatform: { host: 'https://share.example.org' } }
  expect(convertShareUrlURL(page)).toBe(
    `https://share.example.org/saas/share/?domain=https://www.acme.example.com&key=acme${page}`,
  )
  // `beforeEach` sets `_domain_` and `mrlEdition` anew but not this, which would otherwise reach
  // the later tests.
  delete (window as { mrlContainer?: unknown }).mrlContainer
})

test('text files: absolute addresses stand, the token stays with the tenant, a failure calls nobody', async () => {
  localStorage.setItem('save_cookie', 'authorization=Bearer__t')
  const sent: [string, string | undefined][] = []
  setTransport(async ({ url, headers }) => {
    sent.push([url, headers.Authorization])
    return url.includes('missing') ? { status: 404 } : { status: 200, body: 'text' }
  })
  const callback = vi.fn()
  for (const path of ['https://files.example.com/a.txt', 'https://foreign.example/a.txt', 'paper.json', 'missing.json'])
    await getJson(path, callback)
  // The token goes to the host of a configured file store and not to `foreign.example`; the two
  // relative paths get the default store's base.
  expect(sent).toEqual([
    ['https://files.example.com/a.txt', 'Bearer__t'],
    ['https://foreign.example/a.txt', undefined],
    ['https://files.example.com/paper.json', 'Bearer__t'],
    ['https://files.example.com/missing.json', 'Bearer__t'],
  ])
  // Four paths, three calls: the 404 calls nobody and still resolves, whereas with `cloudFileOpen`
  // '1' below the same failure rejects with false.
  expect(callback).toHaveBeenCalledTimes(3)
  useSysStore().SET_CLOUD_FILE_CONFIG({ cloudFileOpen: '1' })
  await expect(getJson('missing.json', callback)).rejects.toBe(false)
  setTransport()
})

test('SCORM packages of the cloud store', () => {
  useSysStore().SET_CLOUD_FILE_CONFIG({
    cloudScormUrl: 'https://c.example.com/x/scorm',
    scormUrl: 'https://s.example.com/y',
  })
  // The root swaps the last segment `scorm` for `mrl-scorm`. The two cases after this show that
  // source 2, or a missing `cloudConfigId`, makes it no cloud file.
  expect(getScormCloudFileUrl({ cloudConfigId: '1', source: 3, isCloud: 1 })).toEqual({
    isCloudFile: true,
    rootUrl: 'https://c.example.com/x/mrl-scorm/',
    fileUrl: 'https://c.example.com/x/scorm/',
  })
  expect(getScormCloudFileUrl({ cloudConfigId: '1', source: 2 }).isCloudFile).toBe(false)
  expect(getScormCloudFileUrl({ source: 3 }).isCloudFile).toBe(false)
})

test('host names, first items, query values', () => {
  expect(['a.bc', '10.0.0.255', 'x-1.example.com'].map(isHostName)).toEqual([true, true, true])
  expect(['', 'localhost', '-a.bc', 'a..b', 'a.b/c', '10.0.0.1.'].map(isHostName)).toEqual(Array(6).fill(false))
  // Keys 1 and '1' count as the same, and the first item of a key stays.
  expect(
    uniqueArray(
      [
        { k: 1, n: 'a' },
        { k: '1', n: 'b' },
        { k: 2, n: 'c' },
      ],
      'k',
    ).map(({ n }) => n),
  ).toEqual(['a', 'c'])
  expect(getQueryStringByUrl('id', 'https://x/#/live?type=1&id=7_8')).toBe('7_8')
})
