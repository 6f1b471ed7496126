/*
 * Mounts AuthorizedLogin while the server's answers are held back, taps the button too early, and
 * checks that the jump to WeChat waits for the appId.
 */
import { flushPromises, mount } from '@vue/test-utils'
import { expect, test, vi } from 'vitest'
import { setTransport } from '@/common/request/http'
import AuthorizedLogin from './AuthorizedLogin.vue'

vi.mock('@/common/navigation/pageParams', () => ({ usePageParams: () => ({ value: { companyId: '7' } }) }))
vi.mock('@/common/navigation/navigation', async (original) => ({
  ...(await original<object>()),
  // Only currentPage is replaced; the rest of the module stays real.
  currentPage: () => 'sign-in',
}))

test('whoever is faster than the server still comes to WeChat with the company’s id', async () => {
  Object.assign(window, { _domain_: 'https://learn.example.com/app/share', mrlEdition: { key: '0123456789abcdef' } })
  // Records the address instead of leaving the page.
  const leave = vi.spyOn(location, 'replace').mockReturnValue()
  // Takes the resolver out of the promise, so the test decides when the answers arrive.
  let come = () => {}
  const late = new Promise<void>((resolve) => (come = resolve))
  setTransport(async ({ url }) => {
    await late
    return { status: 200, body: url.includes('common-login/config') ? '{"WECHAT":{"appId":"wx1"}}' : '{}' }
  })
  const page = mount(AuthorizedLogin)
  await page.find('[type=checkbox]').setValue(true)
  await page.find('.ui-button').trigger('click')
  expect(leave).not.toHaveBeenCalled()
  come()
  // The & after wx1 makes sure that the id is complete and that another parameter follows.
  await vi.waitFor(() => expect(leave).toHaveBeenCalledWith(expect.stringContaining('appid=wx1&')))
  await flushPromises()
})
