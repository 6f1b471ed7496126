/*
 * Mounts the ranking block over a fake transport that notes which ranking each address names, so
 * that tabs and requests can be compared.
 */
import { mount } from '@vue/test-utils'
import { afterEach, expect, test, vi } from 'vitest'
import { setTransport } from '@/common/request/http'
import AppDirectorTeamRanking from './AppDirectorTeamRanking.vue'

afterEach(() => setTransport())

test('only the rankings that the company offers can be chosen, and the first of them is asked for', async () => {
  const asked: string[] = []
  setTransport(async ({ url }) => {
    asked.push(/rank\/(.+)\/team/.exec(url)![1]!)
    return { status: 200, body: { items: [{ id: '1', name: 'Ann', dataTotal: 3 }] } }
  })
  // One range is a number and the other a string; both have to give a tab.
  const params = { ranges: [2, '4'] }
  const compData = { extraParam: params, compAttr: params, options: { name: 'AppDirectorTeamRanking' } }
  const block = mount(AppDirectorTeamRanking, {
    props: { params, compData, options: compData.options, preview: false },
  })
  await vi.waitFor(() => expect(block.text()).toContain('Ann'))
  const tabs = block.findAll('[role=tab]')
  expect(tabs).toHaveLength(2)
  await tabs[1]!.trigger('click')
  // The exact list also shows that the second ranking waits for its tab and the first isn't asked
  // for twice.
  await vi.waitFor(() => expect(asked).toEqual(['course-hour', 'integral']))
})
