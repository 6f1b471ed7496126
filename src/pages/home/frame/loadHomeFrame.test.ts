/*
 * Loads homes through a transport that answers from memory, and then looks at the home store. A
 * test steers the answers by two collections: paths in `failing` get a 500, and ids in `waiting`
 * have their record held back. What isn't steered gets an empty success, so the rules and the
 * first data arrive without content.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { setTransport } from '@/common/request/http'
import { forgetMember } from '@/common/identity/forget'
import { useHomeStore } from '@/common/stores/home/home.store'
import { takeLastHome } from './homeRecord'
import { loadHomeFrame } from './loadHomeFrame'

const failing = new Set<string>()
const waiting = new Map<string, Promise<void>>()
const records: Record<string, object> = {
  1: {
    type: 0,
    name: 'academy',
    homeBottomNav: [{ id: 'a', url: '/home', show: true }],
    enableDetailBrowse: { course: true },
    enableListPage: ['42'],
  },
  2: { type: 1, name: 'school' },
}
setTransport(async ({ url }) => {
  const { pathname, searchParams } = new URL(url, 'http://a.example')
  const id = searchParams.get('id') ?? ''
  if ([...failing].some((path) => pathname.includes(path))) return { status: 500, body: {} }
  if (pathname.includes('home-config/id')) {
    // An id that nobody holds back gives undefined here, and the answer goes on at once.
    await waiting.get(id)
    return { status: 200, body: { id, organizationId: '9', ...records[id] } }
  }
  return { status: 200, body: {} }
})

beforeEach(() => {
  // The module remembers the wanted home and the kept record between tests; forgetting the member
  // clears both.
  forgetMember()
  failing.clear()
  waiting.clear()
})

test('the record of a home brings what stands around it; a branch’s own rules for guests stay', async () => {
  const home = useHomeStore()
  await loadHomeFrame('1')
  expect(home).toMatchObject({
    homeSelectConfigId: '1',
    homeSelectCompony: '9',
    homeBottomNav: [{ id: 'a' }],
    enableDetailBrowse: { course: true },
    enableListPage: ['42'],
  })
  // Home 2 is of type 1, so `takeHome` returns before it touches the guests' rules, and this value
  // must survive.
  home.HOME_SET_DETAIL_BROWSE({ subject: true })
  await loadHomeFrame('2')
  expect(home).toMatchObject({
    homeSelectConfigId: '2',
    homeSelectConfigType: 1,
    enableDetailBrowse: { subject: true },
  })
})

// The load waits for these three together, so one failure is enough to reject it.
test.each(['rule-config', 'home/first', 'home-config/id'])(
  'without an answer from %s the home says that it could not be loaded',
  async (path) => {
    failing.add(path)
    vi.spyOn(console, 'warn').mockImplementation(() => undefined)
    await expect(loadHomeFrame('1')).rejects.toMatchObject({ status: 500 })
    expect(useHomeStore()).toMatchObject({ homeLoadEnd: false, homeLoadStatue: 'loadError' })
  },
)

test('a home that was left before it came doesn’t take the place of the next', async () => {
  let come = () => {}
  waiting.set('1', new Promise((resolve) => (come = resolve)))
  // Its record hangs while home 2 becomes the wanted one. When it comes at last, the promise still
  // resolves, but the store is left alone.
  const late = loadHomeFrame('1')
  await loadHomeFrame('2')
  come()
  await late
  expect(useHomeStore().homeSelectConfigId).toBe('2')
})

test('the last home stands there at the next start, but not for the next member', async () => {
  await loadHomeFrame('1')
  // Emptying the store stands for a new start: the kept record remains, and `takeLastHome` uses it
  // only while no home is selected.
  useHomeStore().$reset()
  takeLastHome()
  expect(useHomeStore()).toMatchObject({ homeSelectConfigId: '1', homeHeadName: 'academy' })
  forgetMember()
  takeLastHome()
  expect(useHomeStore().homeSelectConfigId).toBe('')
})
