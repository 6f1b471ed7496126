import { mount } from '@vue/test-utils'
import { afterEach, expect, test, vi } from 'vitest'
import { setTransport } from '@/common/request/http'
import AppCustom from './AppCustom.vue'

afterEach(() => setTransport())

test('an empty tag doesn’t take the way to the others away', async () => {
  setTransport(async ({ url }) => ({ status: 200, body: url.includes('moduleHomeConfigId=full') ? [{ id: '1', dataType: 99, dataId: '1', sort: 1, dataName: 'Safety' }] : [] }))
  const settings = { style: 5, optimized: true, tagList: [{ id: 'full', name: 'Full', ids: [] }, { id: 'none', name: 'None', ids: [] }] }
  const block = mount(AppCustom, { props: { compData: { extraParam: settings, compAttr: settings, options: { name: 'AppCustom' } } } })
  await vi.waitFor(() => expect(block.text()).toContain('Safety'))
  await block.findAll('[role=tab]')[1]!.trigger('click')
  await vi.waitFor(() => expect(block.text()).not.toContain('Safety'))
  await block.findAll('[role=tab]')[0]!.trigger('click')
  await vi.waitFor(() => expect(block.text()).toContain('Safety'))
})
