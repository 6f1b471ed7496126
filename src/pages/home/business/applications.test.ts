/*
 * Runs `toLink` against mocked navigation and alerts, with a faked transport behind the real
 * switch and role checks. Each case ends either in one opened page or in one alert.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { alertBox } from '@/common/feedback/feedback'
import { openPage } from '@/common/navigation/navigation'
import { setTransport } from '@/common/request/http'
import { useSystemStore } from '@/common/stores/system/system.store'
import { toLink } from './applications'

vi.mock('@/common/feedback/feedback', () => ({ alertBox: vi.fn() }))
vi.mock('@/common/navigation/navigation', () => ({ openPage: vi.fn(), currentPage: () => 'home' }))

let switchOpen: string
beforeEach(() => {
  localStorage.clear()
  useSystemStore().SET_IDENTITY({ classTeacher: true })
  // The live rule's value is itself JSON text. `switchOpen` is read when the request comes, so a
  // test sets it before calling `toLink`.
  setTransport(async ({ url }) => ({
    status: 200,
    body: { value: url.includes('LIVE') ? JSON.stringify({ switchOpen }) : '1' },
  }))
})
afterEach(() => {
  setTransport()
  vi.clearAllMocks()
})

// The member is a class teacher: one matching role is enough, `lecturer` alone is refused. The
// slash in `A/B` becomes `%2F` and stays within one path segment. `into-apply-live` needs no role,
// but its switch is asked first.
test.each([
  [
    { key: 'class-notice', name: 'Notices', role: ['director', 'teacher'] },
    '1',
    { name: 'noticeList', query: { routeTitle: 'Notices' } },
  ],
  [{ key: 'class-notice', name: 'Notices', role: ['lecturer'] }, '1', undefined],
  [{ key: 'lessons', name: 'A/B', role: ['teacher'] }, '1', '/center/lecturer/dashboard-detail/A%2FB/5?range=0'],
  [{ key: 'into-apply-live', name: 'Apply' }, '1', { name: 'live-apply', query: { routeTitle: 'Apply' } }],
  [{ key: 'into-apply-live', name: 'Apply', role: ['teacher'] }, '0', undefined],
])('the application %j, live switch %s', async (entry, isOpen, page) => {
  switchOpen = isOpen
  await toLink(entry)
  if (page) expect(openPage).toHaveBeenCalledWith(page)
  else expect(alertBox).toHaveBeenCalledOnce()
  expect(vi.mocked(openPage).mock.calls).toHaveLength(page ? 1 : 0)
})
