/*
 * Plays the company's site for computers by putting an `app` object on the window, then checks
 * what `browseDetailPc` and the positions' requests make of it. Each case sets address, session
 * and user anew through `visit`.
 */
import { afterEach, expect, test, vi } from 'vitest'
import { setTransport } from '@/common/request/http'
import { desktopPositions } from '../api/positions.api'
import { browseDetailPc } from './desktopHost'

const confirm = vi.fn()
const visit = (address: string, currentUser = {}) => {
  location.hash = address
  // A `pageId` left by the case before would spoil those that expect null.
  sessionStorage.clear()
  // Only `train` is open to guests: kind 3 gets through, kind 1 is stopped even on a page that
  // they may browse.
  const global = { currentUser, enableListPage: ['home-v', '1001'], enableDetailBrowse: { train: true } }
  Object.assign(window, { app: { global, message: { confirm }, redirectToLogin: () => undefined } })
}
afterEach(() => {
  setTransport()
  Reflect.deleteProperty(window, 'app')
})

// 1002 isn't among the listed pages, so the question comes up and no `pageId` is kept.
test.each([
  ['/branch-list-v/1001', {}, 3, undefined, false, '1001'],
  ['/branch-list-v/1002', {}, 3, undefined, true, null],
  ['/home-v', {}, 3, 'home', false, 'home'],
  ['/home-v', {}, 1, 'home', true, null],
  ['/elsewhere', { id: '7' }, 1, undefined, false, null],
] as const)('on a computer, at %s, %o opens a detail of kind %i', (address, user, kind, key, isStopped, from) => {
  confirm.mockClear()
  visit(address, user)
  expect(browseDetailPc(kind, key)).toBe(isStopped)
  expect(confirm).toHaveBeenCalledTimes(Number(isStopped))
  expect(sessionStorage.getItem('pageId')).toBe(from)
})

test('that site’s guests have the guests’ road to the positions, whoever has signed in to the app', async () => {
  const asked: string[] = []
  setTransport(async ({ url }) => {
    // The last part of the path tells the two roads apart.
    asked.push(new URL(url, 'http://site').pathname.split('/').pop()!)
    return { status: 200, body: [] }
  })
  visit('/home-v')
  await desktopPositions.getTreeDataById()
  visit('/home-v', { id: '7' })
  await desktopPositions.getTreeDataById()
  expect(asked).toEqual(['find-tree-guest', 'find-tree'])
})
