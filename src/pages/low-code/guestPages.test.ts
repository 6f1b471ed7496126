/*
 * Checks where `toNoAuthPage` sends guests and members. The confirm box is mocked, so each test
 * sets the visitor's answer, and both stores are put back to a guest with an empty list before
 * each test.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import type { RouteLocationNormalized } from 'vue-router'
import { confirmBox } from '@/common/feedback/feedback'
import { useHomeStore } from '@/common/stores/home/home.store'
import { useLoginStore } from '@/common/stores/login/login.store'
import { toNoAuthPage } from './guestPages'

vi.mock('@/common/feedback/feedback', () => ({ confirmBox: vi.fn() }))

const SKILLS = '1675683069762457602'
/**
 * Must equal the row's `url`, since the guest list and the login redirect are both compared with
 * it.
 */
const url = `/paasrend/${SKILLS}`
const to = (id: string, query = {}) => ({ params: { id }, query }) as unknown as RouteLocationNormalized
const from = (matched: unknown[]) => ({ matched }) as RouteLocationNormalized
const twin = (query = {}) => ({ name: 'paasrend', params: { id: '601314844771098625' }, query, replace: true })

beforeEach(() => {
  useLoginStore().isLogin = false
  // A defined `isHomeOpen` counts as rules already loaded, so nothing is dispatched.
  useHomeStore().$patch({ isHomeOpen: true, enableListPage: [] })
})

test('guests get the twin of a page where the company or the link lets them, members the page itself', async () => {
  // Page 7 has no twin, so it opens even for a guest.
  expect(await toNoAuthPage(to('7'), from([]))).toBe(true)
  expect(await toNoAuthPage(to(SKILLS, { access: '1' }), from([]))).toEqual(twin({ access: '1' }))
  useHomeStore().enableListPage = [url]
  expect(await toNoAuthPage(to(SKILLS, { formId: '2' }), from([]))).toEqual(twin({ formId: '2' }))
  vi.mocked(confirmBox).mockResolvedValue(true)
  // An empty `access` outweighs the list, which still holds the url here.
  expect(await toNoAuthPage(to(SKILLS, { access: '' }), from([]))).toEqual({ path: '/login', query: { redirect: url } })
  useLoginStore().isLogin = true
  expect(await toNoAuthPage(to(SKILLS), from([]))).toBe(true)
})

test('who does not sign in stays, or gets home when a link had opened the page', async () => {
  vi.mocked(confirmBox).mockResolvedValue(false)
  // One matched record in `from` means there is a page to stay on.
  expect(await toNoAuthPage(to(SKILLS), from([{}]))).toBe(false)
  expect(await toNoAuthPage(to(SKILLS), from([]))).toEqual({ path: '/home', replace: true })
})
