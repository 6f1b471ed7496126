/*
 * Drives RatePop in the document with a served submitScore and checks what is sent, what is
 * emitted and how a rating given earlier is shown.
 */
import { flushPromises, mount } from '@vue/test-utils'
import { afterEach, beforeAll, expect, test, vi } from 'vitest'
import { serveActions } from '@/common/dispatch'
import { textsFor } from '@/common/i18n/i18n'
import StarRating from '@/components/social/ScoreStar/StarRating.vue'
import RatePop from './RatePop.vue'

beforeAll(() => textsFor(''))
const submitScore = vi.fn(async (): Promise<{ avgScore?: number }> => ({ avgScore: 84 }))
serveActions({ submitScore: async () => ({ submitScore }) })
// The pops are attached to the body and not unmounted, so what they drew is removed by hand
// between tests.
afterEach(() => {
  document.body.innerHTML = ''
  submitScore.mockClear()
})

const open = (props: Record<string, unknown> = {}) =>
  mount(RatePop, { props: { visible: true, businessId: '7', newLive: true, ...props }, attachTo: document.body })
const buttons = () => [...document.querySelectorAll<HTMLButtonElement>('footer button')]

test('three stars go out as 6, once', async () => {
  const pop = open()
  await flushPromises()
  // Without a chosen rating the tap brings a toast and no request.
  buttons()[1]!.click()
  await flushPromises()
  expect([submitScore.mock.calls.length, document.querySelector('.ui-toast')?.textContent]).toEqual([0, '请选择分数'])
  pop.findComponent(StarRating).vm.$emit('rating-selected', 3)
  // The second tap comes before the first request has answered and must not send again.
  buttons()[1]!.click()
  buttons()[1]!.click()
  await flushPromises()
  // Three stars go out as 3 * 2 = 6, while changeScore gives the served average 84 and the 3
  // stars.
  expect(submitScore.mock.calls).toEqual([[{ businessId: '7', score: 6, businessType: 1, isLive: true }]])
  expect([pop.emitted('changeScore'), pop.emitted('changeVisible')]).toEqual([[[84, 3]], [[]]])
})

test('created with an earlier rating, it shows that and takes no other', async () => {
  const pop = open({ score: 4 })
  await flushPromises()
  expect([pop.findComponent(StarRating).vm.fillLevel, buttons().length]).toEqual([[100, 100, 100, 100, 0], 1])
})
