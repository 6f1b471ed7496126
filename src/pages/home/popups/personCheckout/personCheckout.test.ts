/*
 * Walks through the popup of the first sign-in: the profile comes first, the topics follow, and
 * finishing them ends it. The actions of other areas and the transport are replaced, so each test
 * sees what is followed, which PUT requests go out and whether the store counts the home as open.
 * The popup hangs in the document, where the helpers look for elements, and the shared state is
 * reset before each test.
 */
import { flushPromises, mount } from '@vue/test-utils'
import { beforeEach, expect, test, vi } from 'vitest'
import { serveActions } from '@/common/dispatch'
import { showFailure, toast } from '@/common/feedback/feedback'
import { closeTopmost } from '@/common/navigation/backToClose'
import { setTransport } from '@/common/request/http'
import { root } from '@/common/root'
import { useHomeStore } from '@/common/stores/home/home.store'
import PersonCheckout from './personCheckout.vue'

vi.mock('@/common/feedback/feedback', () => ({ toast: vi.fn(), showFailure: vi.fn() }))

/**
 * Holds what follows "human/" in the address of each PUT, such as "member/first/7"; other requests
 * leave no trace here.
 */
const sent: string[] = []
setTransport(async ({ url, method }) => {
  if (method === 'PUT') sent.push(url.split('human/')[1]!)
  return { status: 200, body: {} }
})
const setTopicFollow = vi.fn(async (_: { memberId: string; topicIds: string }) => undefined as void)
const setPersonMessage = vi.fn(async () => undefined as void)
// An action resolves to an object that holds the function of the same name, hence the two steps in
// each entry.
serveActions({
  getMemberDetail: async () => ({
    getMemberDetail: async () => ({ id: '7', memberDetail: { headPortraitPath: 'old.png' } }),
  }),
  getTopicListSync: async () => ({
    // Pages 1 and 2 bring ten topics each, with the ids 10 to 19 and 20 to 29; from page 3 on the
    // list is empty.
    getTopicListSync: async ({ page }) => ({
      items: page > 2 ? [] : Array.from({ length: 10 }, (_, n) => ({ id: `${page}${n}`, name: `t${page}${n}` })),
    }),
  }),
  getPhoneImage: async () => ({ getPhoneImage: async () => [{ id: '9', path: 'new.png', filename: 'new.png' }] }),
  setTopicFollow: async () => ({ setTopicFollow }),
  setPersonMessage: async () => ({ setPersonMessage }),
})

const all = (selector: string) => [...document.querySelectorAll<HTMLElement>(selector)]
async function tap(element: HTMLElement | undefined) {
  element!.click()
  await flushPromises()
}
/**
 * The profile waits for the member's data, so the popup counts as open once its picture is there.
 * Emptying the body first keeps leftovers of an earlier test out of the lookups.
 */
async function open() {
  document.body.innerHTML = ''
  const popup = mount(PersonCheckout, { attachTo: document.body })
  await vi.waitFor(() => expect(all('.head')).toHaveLength(1))
  return popup
}
beforeEach(() => {
  // The root and the store outlive a test: without this, a first sign-in that ended in one test
  // would count as over in the next.
  Object.assign(root, { initLoading: true, loaded: false })
  useHomeStore().$reset()
  sent.length = 0
  vi.clearAllMocks()
})

test('ten topics at most; they are followed, then the first sign-in is over', async () => {
  const popup = await open()
  await tap(all('footer button')[1])
  await vi.waitFor(() => expect(all('.topic')).toHaveLength(10))
  await tap(all('.topics .ui-action')[0])
  // Eleven taps on twenty loaded topics: ten are pressed, and the eleventh only brings the toast.
  for (const topic of all('.topic').slice(0, 11)) await tap(topic)
  expect([all('.topic').length, all('.topic[aria-pressed=true]').length, vi.mocked(toast).mock.calls.length]).toEqual([
    20, 10, 1,
  ])
  // A second tap takes topic 10 back, which leaves the nine ids 11 to 19 for the request.
  await tap(all('.topic')[0])
  await tap(all('footer button')[1])
  await vi.waitFor(() => expect(popup.emitted('close')).toHaveLength(1))
  expect(setTopicFollow).toHaveBeenCalledWith({ memberId: '7', topicIds: '11,12,13,14,15,16,17,18,19' })
  expect([sent, useHomeStore().homeUserOpen]).toEqual([['member/first/7'], true])
  popup.unmount()
})

test('topics that can’t be followed are told of, keep nobody from the home, and are asked for again at the next start', async () => {
  // Only the next call fails; the one after it would succeed again.
  setTopicFollow.mockRejectedValueOnce({ status: 500 })
  const popup = await open()
  await tap(all('footer button')[1])
  // The same button has another task by now: the first tap led from the profile to the topics,
  // this one finishes them.
  await tap(all('footer button')[1])
  await vi.waitFor(() => expect(popup.emitted('close')).toHaveLength(1))
  // No PUT went out, so the server still takes the first sign-in as open, though the popup has
  // closed.
  expect([sent, vi.mocked(showFailure).mock.calls.length, useHomeStore().homeUserOpen]).toEqual([[], 1, false])
  popup.unmount()
})

test('a picture that the server refuses gives way to the old one', async () => {
  setPersonMessage.mockRejectedValueOnce({ status: 500 })
  const popup = await open()
  // The tap picks new.png through getPhoneImage; the refusal comes from setPersonMessage, after
  // the picture has been chosen.
  await tap(all('.head')[0])
  await vi.waitFor(() => expect(showFailure).toHaveBeenCalled())
  await flushPromises()
  expect(all('.head img')[0]!.getAttribute('src')).toContain('old.png')
  popup.unmount()
})

test('Back from the topics leads to the profile; only there it ends the first sign-in', async () => {
  const popup = await open()
  await tap(all('footer button')[1])
  closeTopmost()
  await flushPromises()
  // Going back one step must not report anything to the server yet.
  expect([all('.head').length, sent]).toEqual([1, []])
  closeTopmost()
  await vi.waitFor(() => expect(popup.emitted('close')).toHaveLength(1))
  popup.unmount()
})
