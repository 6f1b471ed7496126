/*
 * Checks that the schedule block takes its first day from the learned time rather than from the
 * device clock. A fake transport notes the startTime of each request, which has to agree with the
 * date on the first tab.
 */
import { mount } from '@vue/test-utils'
import { afterEach, expect, test, vi } from 'vitest'
import { learnTime } from '@/common/clock'
import { setTransport } from '@/common/request/http'
import AppSchedule from './AppSchedule.vue'

vi.mock('../../base/useHomeId', () => ({ useHomeId: () => ({ value: '' }) }))
afterEach(() => {
  setTransport()
  vi.useRealTimers()
})

test('the week begins today, also on a phone whose clock is days behind', async () => {
  // Only Date is faked: vi.waitFor below needs real timers. The device believes it is 1 May, while
  // the time learned next says 4 May.
  vi.useFakeTimers({ now: new Date(2026, 4, 1, 12), toFake: ['Date'] })
  learnTime(new Date(2026, 4, 4, 12).toUTCString())
  const asked: string[] = []
  setTransport(async ({ url }) => {
    asked.push(new URL(url, 'http://site').searchParams.get('startTime')!)
    return { status: 200, body: { items: [], recordCount: 0 } }
  })
  const compData = { extraParam: {}, compAttr: {}, options: { name: 'AppSchedule' } }
  const block = mount(AppSchedule, { props: { params: {}, compData, options: compData.options, preview: false } })
  expect(block.get('[role=tab]').text()).toContain('05/04')
  await vi.waitFor(() => expect(asked).toEqual([String(new Date(2026, 4, 4).getTime())]))
})
