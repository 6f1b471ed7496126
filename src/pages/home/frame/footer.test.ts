/*
 * Holds the footer's rules as tables: which entry is the current one, how badges and icons come
 * out, and where guests are led.
 */
import { expect, test } from 'vitest'
import type { FooterItem } from '@/common/stores/home/home.store'
import { badgeOf, checkClass, guestPages, iconClasses } from './footer'

// '/home' takes no deeper path, but does take the business home by its name. '/home/center' is
// matched by the name of the page it leads to. An entry without an address needs both its pageId
// in the path and the right page name.
test.each([
  ['/home', undefined, { path: '/home/' }, true],
  ['/home', undefined, { path: '/business-home', name: 'business-home' }, true],
  ['/home', undefined, { path: '/home/profile' }, false],
  ['/home/center', undefined, { path: '/home/profile', name: 'profile' }, true],
  ['/home/profile', undefined, { path: '/home/profile' }, true],
  ['', '42', { path: '/home/branch-list/7/42', name: 'home-branch-list' }, true],
  ['', '42', { path: '/branch-list/7/42', name: 'branch-list' }, false],
])('%s %s on %o', (url, pageId, page, isCurrent) => expect(checkClass({ url, pageId }, page)).toBe(isCurrent))

test('badges', () => expect([0, 9, 99, 100].map(badgeOf)).toEqual(['', '9', '99', '99+']))

// The older set alone gets a 1 appended when current; a picture's path gives no classes.
test.each([
  ['icon-com-home', true, ['icon-com', 'icon-com-home', 'FooterNavBtnOnBg']],
  ['icon-home', true, ['icon', 'icon-home1', 'FooterNavBtnOnBg']],
  ['icon-home', false, ['icon', 'icon-home', 'FooterNavBtnBg']],
  ['default/M00/home.png', true, undefined],
])('image %s', (img, isCurrent, classes) => expect(iconClasses(img, isCurrent)).toEqual(classes))

/**
 * Shown, but without `access`: closed to guests unless a test opens it.
 */
const item = (url: string, more: Partial<FooterItem> = {}): FooterItem => ({
  id: url,
  url,
  img: '',
  name: '',
  show: true,
  ...more,
})

test('a business home leads guests where they may go, else to the sign-in', () => {
  const page = item('', { pageId: '42', access: true })
  expect(guestPages([item('/home', { access: true }), page], false)).toEqual({
    enabled: ['42', 'business-home'],
    leadTo: undefined,
  })
  // With the home closed, guests go to the first open entry, else to the sign-in; members stay.
  expect(guestPages([item('/home'), page], false).leadTo).toBe(page)
  expect(guestPages([item('/home')], false).leadTo).toBe('/login')
  expect(guestPages([item('/home')], true).leadTo).toBeUndefined()
  expect(guestPages([item('/home', { show: false })], false).leadTo).toBe('/login')
})
