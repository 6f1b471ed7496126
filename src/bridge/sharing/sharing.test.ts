/*
 * Tests the way of a share from the sheet to the phone: what `composeMessage` makes of the texts,
 * which channels `SocialSharing` offers and sends through `callHandler`, and how `shareApi` hands
 * a message to the container's share plugin. The network, the navigation and the handler are
 * mocked, while the store holds the company's share rule. `beforeEach` forgets the recorded calls
 * and allows all channels again, so a test that needs another rule sets it before it opens the
 * sheet. `open` mounts the sheet and returns helpers that read and tap its channels.
 */
import { flushPromises, mount } from '@vue/test-utils'
import { beforeEach, expect, test, vi } from 'vitest'
import { dispatch } from '@/common/dispatch'
import { toast } from '@/common/feedback/feedback'
import { t } from '@/common/i18n/i18n'
import { openPage } from '@/common/navigation/navigation'
import { basePointNetRequest } from '@/common/reports/reports'
import { http } from '@/common/request/http'
import { root } from '@/common/root'
import { useSysStore } from '@/common/stores/sys/sys.store'
import type { ShareMessage } from '@/contracts/sharing'
import { callHandler } from '../callHandler'
import { copyText } from '../device/copyText'
import { composeMessage } from './composeMessage'
import { shareApi } from './shareApi'
import SocialSharing from './SocialSharing.vue'

vi.mock('@/common/dispatch', () => ({ dispatch: vi.fn(async () => undefined), isServed: async () => true }))
vi.mock('@/common/feedback/feedback', () => ({ toast: vi.fn(), showFailure: vi.fn() }))
vi.mock('@/common/navigation/navigation', () => ({
  openPage: vi.fn(async () => undefined),
  currentPage: () => ({ name: 'course-detail-index' }),
}))
vi.mock('@/common/reports/reports', () => ({ basePointNetRequest: vi.fn() }))
vi.mock('@/common/session/session', () => ({ whenRules: async () => undefined }))
// One answer serves every `get`: the company's texts, of which `weibo` ends up in the Weibo
// message and `bar` in the community post.
vi.mock('@/common/request/http', () => ({
  http: {
    get: vi.fn(async () => [
      { code: 'weibo', content: 'look' },
      { code: 'bar', content: 'read' },
    ]),
    post: vi.fn(async () => undefined),
  },
}))
vi.mock('../callHandler', () => ({ callHandler: vi.fn(async () => undefined) }))
vi.mock('../device/copyText', () => ({ copyText: vi.fn(async () => undefined) }))

/**
 * The store takes the rule's value as a JSON string, so the config is packed first.
 */
const rule = (config: object) => useSysStore().SET_RULE_CONFIG_ALL({ SHARE_CONFIG: { value: JSON.stringify(config) } })
const everything = { switchOpen: 1, weChat: 1, weChatFriend: 1, qq: 1, blog: 1, ask: 1 }
beforeEach(() => {
  // Forgets the recorded calls but keeps the mocked answers, on which the later tests rely.
  vi.clearAllMocks()
  vi.spyOn(console, 'warn').mockImplementation(() => undefined)
  rule(everything)
  root.global.currentUser = { rootOrganization: { id: 'c-1' } } as never
})

const link = 'https://a.example/#/course/5'
const message: ShareMessage = {
  title: 'Drawing',
  description: '<p>How to</p>',
  id: '5',
  businessType: 1,
  thumb: 'HTTPS://a.example/a.png',
  media: { type: 7, webpageUrl: link },
}

async function open(props: object = {}) {
  const sheet = mount(SocialSharing, {
    props: { message, ...props },
    global: { stubs: { teleport: true, transition: true } },
  })
  // What the sheet awaits on mounting has to be settled before the button is tapped.
  await flushPromises()
  await sheet.find('button').trigger('click')
  const offered = () => sheet.findAll('[data-channel]').map((channel) => channel.attributes('data-channel'))
  const choose = async (key: string) => {
    await sheet.find(`[data-channel=${key}]`).trigger('click')
    await flushPromises()
  }
  return { sheet, offered, choose }
}

test('long texts are cut, markup goes, and a picture gets an address for people outside', () => {
  const long = composeMessage({
    title: 'x'.repeat(30),
    description: `<b>${'y'.repeat(120)}</b>`,
    thumb: '',
    businessType: 1,
  })
  // The title had 30 characters and comes out with 33, so one of exactly 30 already gains three;
  // the description keeps its first 100 and ends in dots.
  expect(long.title).toHaveLength(33)
  expect(long.description).toBe(`${'y'.repeat(100)}...`)
  // Without a picture of its own, the course gets the default one under an absolute address.
  expect(long.thumb).toMatch(/^http.*default_course\.jpg$/)
  expect(composeMessage({ ...message, title: 'x', businessType: 12 as never })).toMatchObject({
    title: 'x',
    thumb: 'HTTPS://a.example/a.png',
    description: 'How to',
  })
})

// Each row gives the company's rule, the page's props and the channels in the order they should
// appear. In the second row the page lists `copy` first, yet `qzone` leads, so the sheet's own
// order holds. In the third the switches are strings: `'0'` has to count as off, although it is a
// truthy value in JavaScript.
test.each([
  ['all that the company allows', everything, {}, ['pengyouquan', 'weixin', 'qzone', 'xinlang', 'knowladge']],
  ['the link where the page lists it', everything, { shareItemKey: ['copy', 'qzone'] }, ['qzone', 'copy']],
  [
    'not what is switched off',
    { switchOpen: '1', weChat: '1', qq: '0' },
    { shareItemKey: ['weixin', 'qzone'] },
    ['weixin'],
  ],
  ['no post about a post', everything, { isAsk: true }, ['pengyouquan', 'weixin', 'qzone', 'xinlang']],
  ['nothing outside', everything, { shareOutSide: false }, []],
])('the sheet offers %s', async (_, config, props, keys) => {
  rule(config)
  expect((await open(props)).offered()).toEqual(keys)
})

// The columns are the tapped channel, the part of the message that must reach `shareApi`, and the
// `target` under which the share is counted. WeChat's two channels differ by `flag`: 1 for
// `pengyouquan`, 0 for `weixin`.
test.each([
  ['pengyouquan', { platform: 'wechat', flag: 1, url: link }, 3],
  ['weixin', { platform: 'wechat', flag: 0 }, 4],
  ['qzone', { platform: 'qq', description: '' }, 0],
  ['xinlang', { platform: 'weibo', title: 'look', description: 'look' }, 1],
])('%s gets its message, and the share is counted', async (key, sent, target) => {
  const { sheet, choose } = await open()
  await choose(key)
  expect(callHandler).toHaveBeenCalledWith('shareApi', expect.objectContaining(sent))
  // `http.post` takes the path first, so index 1 is the body. The message's own `businessType` is
  // 1, while the counted one is 0.
  expect(vi.mocked(http.post).mock.lastCall?.[1]).toEqual({ courseId: '5', businessType: 0, target, clientType: 1 })
  expect(basePointNetRequest).toHaveBeenCalledWith({ action_type: 'share', business_type: 'course', itemid: '5' })
  // `true` comes when the sheet opens, `false` after the choice.
  expect(sheet.emitted('knowledgeShareToggel')).toEqual([[true], [false]])
})

test('a share that failed is not counted; where nothing can be shared, the member hears it', async () => {
  // The rejections are used up in order: the first tap meets an `Error` and stays without a toast,
  // the second meets `undefined`, which brings it. Neither may reach the counter.
  vi.mocked(callHandler).mockRejectedValueOnce(new Error('denied')).mockRejectedValueOnce(undefined)
  const { sheet, choose } = await open()
  await choose('weixin')
  expect(toast).not.toHaveBeenCalled()
  await sheet.find('button').trigger('click')
  await choose('weixin')
  expect(toast).toHaveBeenCalledWith('mrl.105063')
  expect(http.post).not.toHaveBeenCalled()
})

test('the first tap puts the link on the clipboard', async () => {
  await (await open({ shareItemKey: ['copy'] })).choose('copy')
  // The text copied is the message's `media.webpageUrl`.
  expect(copyText).toHaveBeenCalledWith(link)
})

test("a post to the community begins with the company's text", async () => {
  await (await open()).choose('knowladge')
  expect(dispatch).toHaveBeenCalledWith(
    'SET_ARTICLE_ITEM',
    expect.objectContaining({ content: 'read', shareObjectId: '5', shareType: 1 }),
  )
  expect(openPage).toHaveBeenCalledWith({
    name: 'writeArticl',
    params: { handleFlag: 'new', typeFlag: 'share', id: '5' },
  })
  // The draft is also kept in the session storage, where it outlives a reload of the page.
  expect(JSON.parse(sessionStorage.getItem('askShareData')!)).toMatchObject({ id: '5' })
})

test('the page opens and closes it from outside', async () => {
  const getShowPop = vi.fn()
  const sheet = mount(SocialSharing, {
    props: { message, showPop: false, contrl: 1, getShowPop },
    global: { stubs: { teleport: true, transition: true } },
  })
  await sheet.setProps({ showPop: true })
  expect(sheet.vm.popupShare).toBe(true)
  // A change of `contrl` closes the sheet, and the page hears of it through `getShowPop(false)`;
  // opening it by `showPop` made no such call.
  await sheet.setProps({ contrl: 2 })
  expect([sheet.vm.popupShare, getShowPop.mock.calls]).toEqual([false, [[false]]])
})

const clients = (isInstalled: () => Promise<boolean>) => {
  const share = vi.fn(async () => undefined)
  // The case decides what `isInstalled` answers; the returned spy shows whether the share went
  // out.
  window.mrlContainer = { plugins: { share: { isInstalled, share } } } as never
  return share
}
// `ends` tells whether the promise of `shareApi` settles: `'open'` means that it is still pending,
// as when the client isn't installed. `notice` is the text key of the toast, left out where none
// may appear. An empty platform resolves without reaching the plugin.
test.each<[platform: ShareMessage['platform'], isInstalled: () => Promise<boolean>, ends: string, notice?: string]>([
  ['wechat', async () => true, 'done'],
  ['wechat', async () => false, 'open'],
  ['wechat', () => Promise.reject(new Error('no answer')), 'open', 'mrl.186561'],
  ['qq', async () => true, 'done', 'mrl.186558'],
  ['qq', async () => false, 'open', 'mrl.186562'],
  ['weibo', async () => false, 'open', 'mrl.186563'],
  ['', async () => false, 'done'],
])('the phone shares to "%s" %o: %s', async (platform, isInstalled, ends, notice) => {
  const share = clients(isInstalled)
  // A pending promise can't be asked for its state, so it races a timer of 20 ms; the third
  // argument of `setTimeout` is passed to `resolve` and becomes the result.
  const state = await Promise.race([
    shareApi({ ...message, platform, flag: 0, url: link }).then(() => 'done'),
    new Promise((resolve) => setTimeout(resolve, 20, 'open')),
  ])
  expect(state).toBe(ends)
  expect(vi.mocked(toast).mock.calls.map(([text]) => text)).toEqual(notice ? [t(notice)] : [])
  // For `wechat` with an installed client this is 1; for the empty platform it is 0, although the
  // promise is done.
  expect(share).toHaveBeenCalledTimes(ends === 'done' && platform ? 1 : 0)
})
