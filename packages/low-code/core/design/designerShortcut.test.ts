/*
 * Presses keys on the document and checks which calls reach a stubbed `window.open`, while the
 * edition changes between the presses.
 */
import { afterEach, expect, test, vi } from 'vitest'
import { root } from '@/common/root'
import { enterPage } from '../openPages'
import { createPage } from '../page'
import { serveDesignerShortcut } from './designerShortcut'

afterEach(() => {
  // The edition is global and would otherwise reach the next test.
  delete window.mrlEdition
  vi.restoreAllMocks()
})

test('opens the page in front for the administrator that the edition names, for nobody else', () => {
  const open = vi.spyOn(window, 'open').mockReturnValue(null)
  const press = (key: string) => document.dispatchEvent(new KeyboardEvent('keydown', { ctrlKey: true, key }))
  serveDesignerShortcut()
  // The same function with the same capture flag is registered once, so a single F12 still opens
  // one window.
  serveDesignerShortcut()
  root.global.currentUser = { id: '1', name: 'admin', fullName: '管理员' } as typeof root.global.currentUser
  const leave = enterPage(createPage({ pageId: '77' }))
  press('F12')
  window.mrlEdition = { designerAdministrator: { account: 'root' } }
  press('F12')
  expect(open).not.toHaveBeenCalled()
  window.mrlEdition = { designerAdministrator: { account: 'admin' } }
  press('F11')
  press('F12')
  // The whole list is compared, so a call from F11 would fail here too.
  expect(open.mock.calls).toEqual([[expect.stringContaining('/paas-admin/page/#/designer/77/default?screen=mobile&')]])
  leave()
})
