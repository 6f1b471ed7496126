import { mount } from '@vue/test-utils'
import { expect, test, vi } from 'vitest'
import { nextTick } from 'vue'
import { forgetMember } from '@/common/identity/forget'
import { root } from '@/common/root'
import RewardForm from '@/components/payment/RewardForm.vue'

vi.mock('@/common/navigation/leaveQuestion', () => ({ useLeaveQuestion: () => undefined }))

/** The member opens the page: which amount is chosen, and what stands in the field. */
function visit(amounts = [5, 10, 20]) {
  root.global.currentUser = { id: '1' } as typeof root.global.currentUser
  const props = { about: '7', amounts, label: '', ownLabel: 'own', button: '', send: () => Promise.resolve() }
  const page = mount(RewardForm, { props })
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
  expect([visit().stands(), visit([5, 10, 200]).stands()]).toEqual([
    [[20], ''],
    [[5], ''],
  ])
})
