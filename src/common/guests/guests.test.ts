/*
 * Checks when a guest may open a detail page and when detail pages are shown simplified. Stores
 * and router are real, while the confirm box and the request for the rules are mocked. Each case
 * first visits an address, because the answers depend on the current page as well as on the
 * stores.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { createMemoryHistory, createRouter } from 'vue-router'
import { getSimplificationConfig } from '@/common/api/rules.api'
import { confirmBox } from '@/common/feedback/feedback'
import { setRouter } from '@/common/navigation/navigation'
import { useHomeStore } from '@/common/stores/home/home.store'
import { useLoginStore } from '@/common/stores/login/login.store'
import { useSysStore } from '@/common/stores/sys/sys.store'
import { browseDetailApp, ifEnablePageApp, openSimplification, setSimplification, type DetailKind } from './guests'

// The guest accepts the sign-in, so a stopped visit shows as a move to the login page.
vi.mock('@/common/feedback/feedback', () => ({ confirmBox: vi.fn(() => Promise.resolve(true)) }))
vi.mock('@/common/api/rules.api', () => ({ getSimplificationConfig: vi.fn() }))

const page = { template: '<i />' }
const router = createRouter({
  history: createMemoryHistory(),
  routes: [
    { path: '/business-home', name: 'business-home', component: page },
    { path: '/branch-list/:pageId', name: 'branch-list', component: page },
    { path: '/newAndHotList', name: 'newAndHotList', component: page },
    { path: '/login', name: 'login', component: page },
  ],
})
setRouter(router, () => Promise.resolve())

/**
 * A memory history leaves `location` alone, but `ifEnablePageApp` searches `location.href` for the
 * open pages, so the hash is set by hand.
 */
async function visit(path: string): Promise<void> {
  location.hash = path
  await router.push(path)
}

beforeEach(() => {
  // Forgets the calls only; the confirm box goes on answering yes.
  vi.clearAllMocks()
  useLoginStore().$patch({ isLogin: false })
  useHomeStore().$patch({
    enableListPage: ['business-home', '1001'],
    enableDetailBrowse: { course: true },
    homePageId: '',
  })
})

/**
 * Branch 1001 is open because its address contains the listed '1001'; 1002 matches no entry.
 * `newAndHotList` is in no list itself but opens along with 'business-home'. Kind 2 stops because
 * only `course` may be browsed, and a preview stops because it doesn't count as a guest's visit.
 */
const cases: [
  address: string,
  kind: DetailKind | undefined,
  key: string | undefined,
  isStopped: boolean,
  from: string,
][] = [
  ['/business-home', 1, 'home', false, 'home'],
  ['/branch-list/1001', 1, undefined, false, '1001'],
  ['/branch-list/1002', 1, undefined, true, ''],
  ['/newAndHotList', 1, undefined, false, 'home'],
  ['/business-home', 2, 'home', true, ''],
  ['/business-home', undefined, 'home', true, ''],
  ['/business-home?previewFront=1', 1, 'home', true, ''],
]
test.each(cases)('a guest on %s opens a detail of kind %s', async (address, kind, key, isStopped, from) => {
  await visit(address)
  expect(browseDetailApp(kind, key)).toBe(isStopped)
  expect(useHomeStore().homePageId).toBe(from)
  // The gate answers at once, while the box and the move to the login page follow asynchronously.
  await vi.waitFor(() =>
    expect(router.currentRoute.value.fullPath).toBe(
      isStopped ? router.resolve({ path: '/login', query: { redirect: address } }).fullPath : address,
    ),
  )
})

test('a member is never stopped and is no guest', async () => {
  await visit('/business-home')
  useLoginStore().$patch({ isLogin: true })
  // Without a kind a guest would be stopped; a member passes before the kind is looked at.
  expect(browseDetailApp()).toBe(false)
  expect(ifEnablePageApp('home')).toBe(false)
  expect(confirmBox).not.toHaveBeenCalled()
})

test('simplified pages follow both switches, and stay as they are when the rules fail to load', async () => {
  // A type is on only if both switches are 1, as number or text: `answer(1)` gives type 1 true and
  // type 2 false, `answer(0)` turns both off.
  const answer = (mainSwitch: number) => ({
    COMPANY_DEGRADATION_DETAIL_CONFIG: {
      value: JSON.stringify({
        mainSwitch,
        rules: [
          { businessType: 1, switch: '1' },
          { businessType: 2, switch: 0 },
        ],
      }),
    },
  })
  await visit('/business-home')
  await setSimplification()
  // Without an organization id there is nothing to ask for.
  expect(getSimplificationConfig).not.toHaveBeenCalled()

  useSysStore().$patch({ settingData: { organization: { id: '7', name: '' } } })
  vi.mocked(getSimplificationConfig).mockResolvedValueOnce(answer(1))
  await setSimplification()
  // Type 3 has no rule, and a missing type counts as off.
  expect([1, 2, 3, undefined].map(openSimplification)).toEqual([true, false, false, false])

  vi.spyOn(console, 'warn').mockReturnValueOnce()
  vi.mocked(getSimplificationConfig).mockRejectedValueOnce({ status: 0 })
  await setSimplification()
  expect(openSimplification(1)).toBe(true)
  // The stored switch is still on; the preview alone overrides it.
  await visit('/business-home?authPreview=1')
  expect(openSimplification(1)).toBe(false)

  // Back out of the preview, or the last false would prove nothing about the main switch.
  await visit('/business-home')
  vi.mocked(getSimplificationConfig).mockResolvedValueOnce(answer(0))
  await setSimplification()
  expect(openSimplification(1)).toBe(false)
})
