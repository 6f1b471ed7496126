import { flushPromises, mount } from '@vue/test-utils'
import { beforeEach, expect, test, vi } from 'vitest'
import { defineComponent, h, reactive } from 'vue'
import { closeTopmost } from '@/common/navigation/backToClose'
import { dispatch } from '@/common/dispatch'
import { alertBox, confirmBox, toast } from '@/common/feedback/feedback'
import { encrypt } from '@/common/platform/cipher'
import { cacheStorage } from '@/common/request/cache'
import { setTransport } from '@/common/request/http'
import { root } from '@/common/root'
import { useSysStore } from '@/common/stores/sys/sys.store'
import { checkVideoToken, getSizeAndM3u8Token } from './cloudFiles.api'
import {
  concatFilePath,
  formatFilePath,
  formatScopedFilePath,
  getCloudFileViewUrl,
  getIconViewUrl,
  imgRedirectCDN,
} from './fileAddresses'
import { calculateTime, formatFileData } from './fileFacts'
import { fillListImageUrls, getDownLoadUrl, getFilePreviewList, runtimeEnv } from './lowCodeFiles.api'
import PaasFilePreview from './PaasFilePreview.vue'
import { getShort } from './shortLinks.api'
import { getDownEncodeAuthAction, getM3U8FileInfo } from './classicFiles'

const page = reactive({ name: 'files', fullPath: '/files' })
const openPage = vi.hoisted(() => vi.fn(async () => undefined))
vi.mock('@/common/dispatch', () => ({ dispatch: vi.fn() }))
vi.mock('@/common/navigation/navigation', () => ({ currentPage: () => page, openPage }))
vi.mock('@/common/feedback/feedback', () => ({
  toast: vi.fn(),
  showFailure: vi.fn(),
  alertBox: vi.fn(async () => undefined),
  confirmBox: vi.fn(async () => true),
}))
window.mrlEdition = { key: '0123456789abcdef' }

const asked: { url: string; headers: Record<string, string> }[] = []
/** Bodies by a part of the address; anything else isn't there. */
const server = (answers: Record<string, unknown>) =>
  setTransport(async ({ url, headers }) => {
    asked.push({ url, headers })
    const found = Object.entries(answers).find(([part]) => url.includes(part))
    return found ? { status: 200, body: JSON.stringify(found[1]) } : { status: 422, body: '{"errorCode":1}' }
  })

beforeEach(() => {
  vi.clearAllMocks()
  vi.spyOn(console, 'warn').mockImplementation(() => undefined)
  asked.length = 0
  cacheStorage.clearAll()
  Object.assign(page, { name: 'files', fullPath: '/files' })
  window._domain_ = 'https://a.example/app/share'
  window.mrlPaaS = {
    setting: { resourceConfigs: [{ id: 'default', viewUrl: encrypt('http://view/'), cdnViewUrl: 'http://cdn' }] },
  }
  root.global.currentUser = { rootOrganization: { id: 'c-1' } } as never
  useSysStore().SET_CLOUD_FILE_CONFIG({ cloudFileOpen: '1' })
  useSysStore().SYSTEM_SET_SETTING_DATA({ cloudFileWebUrl: 'https://files.example' })
})

test.each([
  [{ path: 'a', configId: 0, source: 2, isAuth: 1 }, 'a?configId=0&source=2&isAuth=1'],
  [{ path: 'a?configId=3', configId: 9, source: 2 }, 'a?configId=3&source=2'],
  [{ path: 'resource/a', source: 2 }, 'resource/a?source=2'],
  [{ path: '', configId: 9 }, ''],
  [{}, ''],
])('%o is stored under %s', (file, path) => {
  expect(concatFilePath(file)).toBe(path)
})

const clouds = {
  current: {
    configs: {
      1: { storageType: 4, viewUrl: 'http://view1', cdnViewUrl: 'http://cdn1', cdnSecretUrl: 'http://secret1' },
      2: { storageType: 2, cdnViewUrl: 'http://cdn2' },
      3: { storageType: 1, viewUrl: 'http://view3' },
    },
  },
  saas: { configs: { 4: { storageType: 3, cdnViewUrl: 'http://cdn4' } } },
}
test.each([
  [{ path: 'a', configId: 1, source: 2, isAuth: 1 }, 'http://view1/a'],
  [{ path: 'a', configId: 1, isAuth: 1 }, 'http://secret1/a'],
  [{ path: 'a', configId: 1 }, 'http://view1/a'],
  [{ path: 'a', configId: 2 }, 'http://cdn2/a'],
  [{ path: 'a', configId: 3 }, 'http://view3/a'],
  [{ path: 'a?configId=4', configId: 1 }, 'http://cdn4/a?configId=4'],
  [{ path: 'default/a', configId: 9 }, 'http://view/default/a'],
  [{ path: '/default/a' }, 'http://view/default/a'],
  [{ configId: 1 }, ''],
])('%o is viewed at %s', (file, address) => {
  window.mrlPaaS!.fileCloudConfig = clouds
  expect(getCloudFileViewUrl(file)).toBe(address)
})

test('an address stays as it is, and a file that is known by its id alone has one too', () => {
  expect(imgRedirectCDN('https://b.example/a.png')).toBe('https://b.example/a.png')
  expect(imgRedirectCDN('default/a.png', true)).toBe('http://cdn/default/a.png')
  expect(imgRedirectCDN(undefined)).toBe('')
  expect(formatFilePath({})).toBe('')
  useSysStore().SET_CLOUD_FILE_CONFIG({ cloudFileOpen: '0' })
  expect(formatFilePath({ id: '7' })).toContain('human/file/preview/7')
  useSysStore().SET_CLOUD_FILE_CONFIG({ cloudFileOpen: '1' })
  window.mrlPaaS!.fileCloudConfig = clouds
  expect(formatFilePath({ path: 'default/a', configId: 1 })).toBe('http://view1/default/a')
  expect(formatFilePath({ path: 'default/a', configId: 1, cloudConfigId: '' })).toBe('http://view/default/a')
  expect(formatFilePath({ path: 'default/http-guide.pdf', configId: 1 })).toBe('http://view1/default/http-guide.pdf')
  // No page has brought its own: the one that was asked for at the start counts.
  delete window.mrlPaaS!.fileCloudConfig
  useSysStore().SET_CLOUD_FILE_CONFIG({ cloudFileOpen: '1', ...clouds })
  expect(formatFilePath({ path: 'default/a', configId: 2 })).toBe('http://cdn2/default/a')
})

test.each([
  [59, '00:59'],
  [3661, '1:01:01'],
  [36_000.7, '10:00:00'],
])('%d s are %s', (seconds, text) => expect(calculateTime(seconds)).toBe(text))

test('the service goes by the page', async () => {
  const at = (hash: string) => {
    location.hash = hash
    return runtimeEnv()
  }
  const pages = ['#/rank', '#/website/x', '#/website/x?permitEnable=0', '#/workflow/flowform', '#/paasrend/1']
  expect(pages.map(at)).toEqual([undefined, 'saas', 'paas', 'saas', 'saas'])
  server({
    preview: [
      { attachment: { id: '1' } },
      { attachmentDetail: { source: { id: 2, businessId: 2 }, convertList: [{ id: 3 }] } },
      {},
    ],
  })
  expect(await getFilePreviewList('1,2', 'p-1')).toEqual([
    { source: { id: '1' }, convertList: [] },
    { source: { id: '2', businessId: '2' }, convertList: [{ id: '3' }] },
  ])
  expect(asked[0]).toMatchObject({
    url: 'https://a.example/api/v1/system/paas/file-cloud/preview?ids=1%2C2&companyId=c-1',
    headers: { pageId: 'p-1' },
  })
  at('#/website/x?permitEnable=0')
  server({})
  expect(await getFilePreviewList('1')).toEqual([])
  expect(asked[1]!.url).toContain('gwapi/v1/paas-mgr/file-cloud/preview')
  expect(
    getDownLoadUrl(
      { query: { id: '5' } },
      () => 'saas',
      () => '/api/v1',
    ),
  ).toBe('https://a.example/api/v1/tools-center/file-cloud/download/5?outerPageId=&responseType=blob')
  expect(formatFileData([{ id: '5', scopeType: 1, filename: 'a.MP4', path: 'a' }])).toEqual([
    expect.objectContaining({ id: '5_1', type: 6, extention: 'MP4' }),
  ])
})

test('rows get the address of their picture; the designer asks for none', async () => {
  server({ preview: [{ attachmentDetail: { source: { id: 9, businessId: 5, path: 'default/a.png' } } }] })
  const rows = [{ img: '{"id":"5_1"}', imgUrl: undefined }, { img: '' }, { img: '{"id":"6"}', imgUrl: undefined }]
  page.name = 'designer'
  await fillListImageUrls(rows)
  expect(asked).toEqual([])
  page.name = 'list'
  await fillListImageUrls(rows)
  expect(rows.map(({ imgUrl }) => imgUrl)).toEqual(['http://view/default/a.png', undefined, undefined])
})

test('files of the cloud store', async () => {
  server({ 'm3u8-token': 'token', 'safe/5': { path: 'default/a.mp4', size: 7 }, generate: { shortUrl: 's' } })
  expect([await checkVideoToken({ attachmentId: '5' }), await getSizeAndM3u8Token({ attachmentId: '5' })]).toEqual([
    true,
    undefined,
  ])
  server({ 'safe/5': { path: 'default/a.mp4', size: 7 }, generate: { shortUrl: 's' } })
  expect(await checkVideoToken({ attachmentId: '5' })).toBe(false)
  expect(await getM3U8FileInfo({ id: '5', params: { businessId: '8' } })).toMatchObject({
    size: 7,
    path: expect.stringMatching(
      /^https:\/\/a\.example\/api\/v1\/file-agent\/file\/cloud\/index\.m3u8\?attachmentId=5.*businessId=8$/,
    ),
  })
  asked.length = 0
  expect([await getShort({ longUrl: 'https://x/?a=1' }), await getShort({ longUrl: 'https://x/?a=1' })]).toEqual([
    { shortUrl: 's' },
    { shortUrl: 's' },
  ])
  expect(asked).toEqual([
    {
      url: 'https://files.example/api/v1/cloud-file/short/generate?type=0&longUrl=https%3A%2F%2Fx%2F%3Fa%3D1',
      headers: { Accept: '*/*' },
    },
  ])
})

test('a sheet opens here, any other document is left to the caller, a refusal ends it', async () => {
  const file = { id: '5', title: 'Plan', isKnowledge: true, knowledgeId: '8', fromZS: true }
  server({ 'down-encode-auth': { url: 'https://a.example/sheet' } })
  expect(await getDownEncodeAuthAction(file)).toEqual({ url: 'https://a.example/sheet' })
  expect(openPage).toHaveBeenCalledWith({
    name: 'CourseUrl',
    params: { url: 'https://a.example/sheet', name: 'Plan', isKnowledge: 'true', knowledgeId: '8' },
  })
  server({ 'down-encode-auth': {} })
  expect(await getDownEncodeAuthAction(file)).toEqual({})
  server({ 'down-encode-auth': 'JVBERi0=' })
  expect(await getDownEncodeAuthAction(file)).toEqual({ body: 'JVBERi0=' })
  server({})
  expect(await getDownEncodeAuthAction(file)).toBeUndefined()
})

const Viewer = defineComponent({ emits: ['close'], setup: () => () => h('p', 'viewer') })
async function preview(file: object, record?: object) {
  vi.mocked(dispatch).mockResolvedValue(Viewer as never)
  server(record ? { 'find-by-ids': [record] } : {})
  const wrapper = mount(PaasFilePreview, {
    props: { show: true, params: { file: { id: '5', ...file } } },
    global: { stubs: { teleport: true } },
  })
  await vi.waitFor(() => expect(wrapper.text() || wrapper.emitted('close')).toBeTruthy())
  await flushPromises()
  return { wrapper, isOpen: wrapper.text().includes('viewer') }
}
const MB = 1024 ** 2
test.each<[string, object, object | undefined, boolean, unknown[]]>([
  ['a picture', { type: 2 }, undefined, true, []],
  ['a document', { type: 1 }, { translateFlag: 1, size: 5 }, true, []],
  ['one whose state nobody knows', { type: 1 }, undefined, true, []],
  [
    'a document of 20 MB, when the member wants it',
    { type: 1 },
    { translateFlag: 1, size: 20 * MB },
    true,
    [confirmBox],
  ],
  ['a document on the way', { type: 1 }, { translateFlag: 3 }, false, [toast]],
  ['a broken video', { type: 6 }, { translateFlag: 2 }, false, [toast]],
  ['a big video', { type: 6 }, { translateFlag: 1, size: 900 * MB }, true, []],
  ['an archive', { type: 4, filename: 'a.RAR' }, undefined, false, [alertBox]],
  ['an unknown kind', { type: 99 }, undefined, false, []],
])('the preview of %s', async (_, file, record, isOpen, told) => {
  const shown = await preview(file, record)
  expect(shown.isOpen).toBe(isOpen)
  expect([toast, confirmBox, alertBox].filter((tell) => vi.mocked(tell).mock.calls.length)).toEqual(told)
  expect(shown.wrapper.emitted('close')).toEqual(isOpen ? undefined : [[]])
  shown.wrapper.unmount()
})
test('another file that is tapped while the first one still loads opens', async () => {
  vi.mocked(dispatch).mockResolvedValue(Viewer as never)
  const props = (id: string) => ({ show: true, params: { file: { id, type: 2 } } })
  const wrapper = mount(PaasFilePreview, { props: props('5'), global: { stubs: { teleport: true } } })
  await wrapper.setProps(props('6'))
  await vi.waitFor(() => expect(wrapper.text()).toContain('viewer'))
})

test('the preview closes on Back, and when the page changes', async () => {
  const first = await preview({ type: 2 })
  expect(closeTopmost()).toBe(true)
  expect(first.wrapper.emitted('close')).toHaveLength(1)
  first.wrapper.unmount()
  const second = await preview({ type: 5 })
  page.fullPath = '/other'
  await flushPromises()
  expect(second.wrapper.emitted('close')).toHaveLength(1)
  expect(second.wrapper.text()).toBe('')
})

test('what names only its owner lies in the cloud of the platform or of the company, icons of its own in its folder', () => {
  const of = (cdnViewUrl: string) => ({
    configs: { 1: { storageType: 2 }, 2: { storageType: 2, purposeType: 1, cdnViewUrl } },
  })
  const icons = ['default/i.png?standard=0', 'default/i.png?standard=1', 'https://x/i.png?standard=0', '/static/i.png']
  const addresses = () => icons.map((icon) => getIconViewUrl(icon, 'c-1'))
  const kept = icons.slice(2)
  expect(addresses()).toEqual(['http://view/c-1/i.png?standard=0', 'http://view/default/i.png?standard=1', ...kept])
  window.mrlPaaS!.fileCloudConfig = { current: of('https://own'), standard: of('https://all/') }
  expect(addresses()).toEqual(['https://own/c-1/i.png', 'https://all/default/i.png', ...kept])
  expect(formatScopedFilePath('libs/a?scopeType=1')).toBe('https://all/libs/a')
})
