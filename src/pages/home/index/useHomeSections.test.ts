/*
 * Drives useHomeSections through its public methods, with the real section kinds and home store
 * but a transport that answers from a table. Each test changes that table between loads, then
 * reads the sections' ids and faces, or the store's final state. The table and the store are
 * shared, so the answers are set afresh before each test.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { effectScope } from 'vue'
import { setTransport } from '@/common/request/http'
import { root } from '@/common/root'
import { useHomeStore } from '@/common/stores/home/home.store'
import { useHomeSections } from './useHomeSections'

/** What the services answer, by a piece of the address; a number is a failure. */
let answers: Record<string, unknown>
/**
 * An empty list as regionCode leaves quick-nav without entries, so that section is always an empty
 * one here.
 */
const module = (id: string, moduleCode: string) => ({ id, moduleCode, regionCode: '[]' })
const home = (homeConfigId: string) => ({ homeConfigId, organization: 'o' })
/**
 * Runs in a scope of its own because the composable ties its sections and its clean-up to the
 * current one.
 */
const start = () => effectScope().run(useHomeSections)!
const shown = ({ sections }: ReturnType<typeof start>) =>
  sections.value.map(({ module: { id }, face }) => `${id} ${face}`)

beforeEach(() => {
  vi.spyOn(console, 'warn').mockImplementation(() => undefined)
  answers = {
    'home-template': {
      homeSortDatas: [
        module('banner', 'big-banner'),
        module('later', 'not-built'),
        module('hot', 'hot-course'),
        module('nav', 'quick-nav'),
      ],
    },
    advertisement: [{ id: '1' }],
    hot: { items: [{ id: '2' }] },
  }
  setTransport(async ({ url }) => {
    // The first piece found in the address wins; an address that matches none gets status 200
    // without a body.
    const answer = Object.entries(answers).find(([piece]) => url.includes(piece))?.[1]
    // Awaiting the entry lets a test put in a promise that never settles, as a service that stays
    // silent.
    return typeof answer === 'number' ? { status: answer, body: {} } : { status: 200, body: await answer }
  })
})
afterEach(() => {
  setTransport()
  vi.restoreAllMocks()
})

test('kinds that aren’t built and empty sections leave no gap, a failed one stands alone and heals', async () => {
  answers.hot = 500
  const own = start()
  await own.getHomeTemplate(home('1'))
  // The unbuilt kind never becomes a section and the empty navigation is filtered out; the failed
  // one stays because its data are undefined, not empty.
  expect(shown(own)).toEqual(['banner content', 'hot loadError'])
  expect(useHomeStore().homeLoadEnd).toBe(true)
  answers.hot = { items: [{ id: '2' }] }
  await own.sections.value[1]!.load()
  expect(shown(own)).toEqual(['banner content', 'hot content'])
})

test.each([
  [
    {
      advertisement: 500,
      hot: 500,
      'home-template': { homeSortDatas: [module('banner', 'big-banner'), module('hot', 'hot-course')] },
    },
    'loadError',
  ],
  [{ advertisement: [], hot: { items: [] } }, 'notDatas'],
])('a home with nothing to show says why: %o', async (own, status) => {
  Object.assign(answers, own)
  const sections = start()
  await sections.getHomeTemplate(home('1'))
  // The failing template leaves quick-nav out: its load would succeed with an empty list, so not
  // every section would have failed and the errors would be shown one by one. In the other case
  // empty lists are answers, hence "notDatas".
  expect(shown(sections)).toEqual([])
  expect(useHomeStore().homeLoadStatue).toBe(status)
  expect(useHomeStore().homeAjaxCount).toBeNull()
})

test('a section shows the courses of the whole company, or those of the home’s own part of it', async () => {
  // Stands for the whole company: the module with company type 1 asks for "all", the one with 3
  // for the home's "o".
  root.global.currentUser = { id: 'me', rootOrganization: { id: 'all' } } as typeof root.global.currentUser
  answers = {
    'home-template': { homeSortDatas: [1, 3].map((n) => ({ ...module(`${n}`, 'hot-course'), companyType: n })) },
    'organization=all': { items: [{ id: 'of all' }] },
    'organization=o': { items: [{ id: 'own' }] },
  }
  const own = start()
  await own.getHomeTemplate(home('1'))
  expect(own.sections.value.map(({ data }) => data)).toEqual([[{ id: 'of all' }], [{ id: 'own' }]])
  root.global.currentUser = undefined
})

test('sections further down wait for the screen, and don’t hide that nothing could be loaded', async () => {
  const long = Array.from({ length: 8 }, (_, n) => module(`banner ${n}`, 'big-banner'))
  answers['home-template'] = { homeSortDatas: long }
  const own = start()
  await own.getHomeTemplate(home('1'))
  expect(own.sections.value.map(({ waits, data }) => Boolean(data) === !waits)).toEqual(long.map(() => true))
  // Six sections load at once, so of eight the last two, at positions 6 and 7, wait.
  expect(own.sections.value.filter(({ waits }) => waits)).toHaveLength(2)
  answers.advertisement = 500
  const other = start()
  await other.getHomeTemplate(home('2'))
  // Waiting sections count as failed in this check; otherwise the two that were never asked would
  // keep six errors on screen.
  expect([shown(other), useHomeStore().homeLoadStatue]).toEqual([[], 'loadError'])
})

test('the next start draws the last home before the server answers, and no other', async () => {
  await start().getHomeTemplate(home('1'))
  const next = start()
  // The first load kept its sections under home 1, so asking for 2 must draw nothing.
  expect(next.showLast('2')).toBe(false)
  expect(next.showLast('1')).toBe(true)
  expect(next.sections.value.map(({ data }) => data)).toEqual([[{ id: '1' }], [{ id: '2' }]])
})

test('a section that is slow says so, one that gets no answer offers to try again; neither minds a failed load of the home', async () => {
  // Must come before the load, whose time limit is set with setTimeout.
  vi.useFakeTimers()
  const silent = answers
  answers = { ...silent, hot: new Promise(() => undefined) }
  const own = start()
  const loaded = own.getHomeTemplate(home('1'))
  await vi.advanceTimersByTimeAsync(100)
  expect(shown(own)).toEqual(['banner content', 'hot loading'])
  answers = { ...silent, 'home-template': 500 }
  // A failed template throws before the list is touched, so the sections of the first load stand
  // and go on waiting.
  await expect(own.getHomeTemplate(home('1'))).rejects.toMatchObject({ status: 500 })
  expect(shown(own)).toEqual(['banner content', 'hot loading'])
  await vi.advanceTimersByTimeAsync(5000)
  // Resolves although the hot courses never answer: the load stops waiting after 5000 ms, and 5100
  // have passed.
  await loaded
  expect(shown(own)).toEqual(['banner content', 'hot stillLoading'])
  await vi.advanceTimersByTimeAsync(5000)
  expect(shown(own)).toEqual(['banner content', 'hot loadError'])
  vi.useRealTimers()
})

test('what stood stays when a newer answer fails', async () => {
  const own = start()
  await own.getHomeTemplate(home('1'))
  answers.hot = 500
  // The same ids and module codes come back, so the sections are reused together with their data,
  // which the failure leaves in place.
  await own.getHomeTemplate(home('1'))
  expect(shown(own)).toEqual(['banner content', 'hot content'])
})

test('the answer for a home that is no longer shown is dropped', async () => {
  const own = start()
  const late = own.getHomeTemplate(home('1'))
  answers['home-template'] = { homeSortDatas: [module('other', 'big-banner')] }
  // The second call replaces the wanted home before the first gets its template, so the first
  // returns without drawing anything.
  await Promise.all([late, own.getHomeTemplate(home('2'))])
  expect(shown(own)).toEqual(['other content'])
  own.forget()
  expect(shown(own)).toEqual([])
})
