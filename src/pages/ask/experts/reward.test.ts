/*
 * Checks that a reward stays what the member meant. Two tests mount `RewardForm` and look at the
 * amount it keeps or sends; the last one calls `getReward` over a replaced transport and compares
 * the request ids.
 */
import { mount } from '@vue/test-utils'
import { expect, test, vi } from 'vitest'
import { nextTick } from 'vue'
import { forgetMember } from '@/common/identity/forget'
import { setTransport } from '@/common/request/http'
import { root } from '@/common/root'
import RewardForm from '@/components/payment/RewardForm.vue'
import { getReward } from '../shared/rewards/rewards.api'

vi.mock('@/common/navigation/leaveQuestion', () => ({ useLeaveQuestion: () => undefined }))

/** The member opens the page: which amount is chosen, and what stands in the field. */
function visit(amounts = [5, 10, 20]) {
  // Signs the member in anew, as `forgetMember` may have come before this visit.
  root.global.currentUser = { id: '1' } as typeof root.global.currentUser
  const props = { about: '7', amounts, label: '', ownLabel: 'own', button: '', send: () => Promise.resolve() }
  const page = mount(RewardForm, { props })
  // `[[5], '']` reads: 5 is chosen, nothing is typed.
  const stands = () => [
    page.findAll('[aria-pressed=true]').map((button) => Number(button.text())),
    page.get('input').element.value,
  ]
  return { page, stands }
}

test('the amount is there again after a sign-in that ran out, and never becomes another one', async () => {
  const first = visit()
  expect(first.stands()).toEqual([[5], ''])
  await first.page.get('input').setValue('33')
  forgetMember()
  await nextTick()
  first.page.unmount()
  const second = visit()
  expect(second.stands()).toEqual([[], '33'])
  await second.page.findAll('[aria-pressed]')[2]!.trigger('click')
  second.page.unmount()
  // The chosen 20 is remembered as an amount, not as the third button. Where 200 has taken its
  // place, the form falls back to the first amount, 5.
  expect([visit().stands(), visit([5, 10, 200]).stands()]).toEqual([
    [[20], ''],
    [[5], ''],
  ])
})

test('half a coin can be given where the company offers it, but not typed', async () => {
  const send = vi.fn(() => Promise.resolve())
  const page = mount(RewardForm, {
    props: { about: '8', amounts: [0.5], label: '', ownLabel: 'own', button: '', send },
  })
  await page.get('input').setValue('0.5')
  await page.get('form').trigger('submit')
  expect(send).not.toHaveBeenCalled()
  await page.get('[aria-pressed]').trigger('click')
  await page.get('form').trigger('submit')
  expect(send).toHaveBeenCalledWith(0.5)
})

test('another amount from a page that is opened anew, while the first is still on its way, makes no second reward', async () => {
  const marks: string[] = []
  const give = (businessId: string, integral: number) => getReward({ businessId, businessType: 1, integral })
  setTransport(async ({ body }) => {
    marks.push((JSON.parse(String(body)) as { requestId: string }).requestId)
    return { status: 200, body: '{}' }
  })
  await Promise.all([give('7', 5), give('7', 20), give('8', 5)])
  // Both rewards for `7` share a request id although the amounts differ; `8` gets its own.
  expect([marks[1] === marks[0], marks[2] === marks[0]]).toEqual([true, false])
})
