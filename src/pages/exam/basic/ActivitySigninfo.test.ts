/*
 * Mounts the sign-up page over a mocked dispatch and checks which sex its radios show. When the
 * request fails no radio is checked, and pressing the foot button raises an alert; when the
 * service answers with 1, the second radio is checked and no alert comes.
 */
import { flushPromises, mount } from '@vue/test-utils'
import { expect, test, vi } from 'vitest'
import { dispatch } from '@/common/dispatch'
import ActivitySigninfo from './ActivitySigninfo.vue'

vi.mock('@/common/dispatch', () => ({ dispatch: vi.fn() }))
vi.mock('@/common/draft/useDraft', () => ({ useDraft: vi.fn() }))
vi.mock('@/common/navigation/pageParams', () => ({ usePageParams: () => ({ value: { examId: 'e' } }) }))

test.each([
  ['lost: the member says it', { status: 0 }, -1],
  ['there', undefined, 1],
])('nobody is signed up with a guessed sex; the answer is %s', async (_, failure, chosen) => {
  vi.mocked(dispatch).mockImplementation(async () => {
    if (failure) throw failure
    return { sex: 1 }
  })
  const page = mount(ActivitySigninfo, { global: { stubs: { ViewKit: { template: '<div><slot /></div>' } } } })
  await flushPromises()
  // findIndex gives -1 when no radio is checked, so the failing row expects just that number.
  expect(page.findAll('[role=radio]').findIndex((radio) => radio.attributes('aria-checked') === 'true')).toBe(chosen)
  await page.get('.ui-foot button').trigger('click')
  expect(page.find('fieldset [role=alert]').exists()).toBe(chosen < 0)
})
