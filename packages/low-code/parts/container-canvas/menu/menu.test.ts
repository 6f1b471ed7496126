/*
 * Checks where menu entries lead and which one comes first. `targetOf` turns the page data of an
 * entry into a path, a low-code page or nothing, and `firstOf` searches the tree of entries.
 */
import { expect, test } from 'vitest'
import { firstOf, targetOf, type MenuCanvasData, type MenuItemData } from './menu'

test('built-in entries open pages of the app, the others those of the company, and none leads outside', () => {
  const of = (canvasData?: MenuCanvasData) => targetOf({ key: 'k', name: 'n', canvasData })
  // In the second case the inner `canvasData` wins over both `pageId` and `default`.
  expect([
    of({ pageId: 'profile/setting', default: true }),
    of({ pageId: '7', default: true, canvasData: '9' }),
    of({ pageId: '7' }),
    of({ pageId: '//evil.test', default: true }),
    of({ pageId: 'javascript:alert(1)', default: true }),
    of(),
  ]).toEqual([
    { path: '/profile/setting' },
    { lowCodePage: '9' },
    { lowCodePage: '7' },
    undefined,
    undefined,
    undefined,
  ])
})

test('what lies below a hidden entry is hidden with it', () => {
  const entry = (key: string, more: Partial<MenuItemData>): MenuItemData => ({ key, name: key, isShow: true, ...more })
  const page = { canvasData: { pageId: '7' } }
  const menu = [
    entry('hidden', { isShow: false, children: [entry('inside', page)] }),
    entry('group', { children: [entry('off', { ...page, isShow: false }), entry('first', page)] }),
  ]
  // "inside" is shown itself but its parent isn't, "group" has no page, and "off" is hidden, which
  // leaves "first".
  expect(firstOf(menu)?.key).toBe('first')
})
