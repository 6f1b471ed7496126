/*
 * Taps a row that has a link and checks, for each type, whether it emits `to`, opens the page
 * itself or does neither.
 */
import { mount } from '@vue/test-utils'
import { expect, test, vi } from 'vitest'
import { openPage } from '@/common/navigation/navigation'
import ListItem from './ListItem.vue'

vi.mock('@/common/navigation/navigation', () => ({ openPage: vi.fn() }))

test.each([
  ['1', 0, 0],
  ['2', 1, 0],
  [2, 1, 0],
  [undefined, 0, 1],
])('a tap on a row of type %s', async (type, told, opened) => {
  // The mock is shared by all cases, so its calls would add up.
  vi.mocked(openPage).mockClear()
  const row = mount(ListItem, { props: { type, link: '/rank' } })
  await row.trigger('click')
  expect([row.emitted('to')?.length ?? 0, vi.mocked(openPage).mock.calls.length]).toEqual([told, opened])
})
