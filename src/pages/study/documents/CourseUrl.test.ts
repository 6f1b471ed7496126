/*
 * Mounts the page with its children stubbed and reads the options it hands to the link component,
 * once with the parameters given beside the address and once with the same ones in the query.
 */
import { flushPromises, shallowMount } from '@vue/test-utils'
import { expect, test, vi } from 'vitest'
import LinkPage from '@/components/study/links/LinkPage.vue'
import CourseUrl from './CourseUrl.vue'

/**
 * Mock factories are hoisted above ordinary statements, so the object they read has to be hoisted
 * too.
 */
const opened = vi.hoisted(() => ({ query: {}, beside: {} }))
vi.mock('@/common/navigation/pageParams', () => ({
  usePageParams: () => ({ value: { ...opened.beside, ...opened.query } }),
  useBesideParams: () => ({ value: opened.beside }),
}))
vi.mock('@/common/session/session', () => ({ promptlyConfig: async () => undefined }))

const page = { url: '/sheets/7', resourceId: '7', needWaterMask: 'true', progress: 'false' }
// The texts 'true' and 'false' count only from beside: there they give true and false, while from
// the query the id is dropped, the watermark stays off, progress stays on and the page is foreign.
test.each([
  ['the app opens it as a page of its own services', {}, page, ['7', true, false, false]],
  ['a link can’t', page, {}, [undefined, false, true, true]],
])('%s', async (_, query, beside, marks) => {
  Object.assign(opened, { query, beside })
  const view = shallowMount(CourseUrl)
  await flushPromises()
  const { resourceId, needWaterMask, progress, isForeign } = view.getComponent(LinkPage).props('options')
  expect([resourceId, needWaterMask, progress, isForeign]).toEqual(marks)
})
