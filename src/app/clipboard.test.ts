/*
 * Checks which texts count as an invitation, and that one on the clipboard leads to the dialog.
 */
import { expect, test, vi } from 'vitest'
import { checkClipboard, invitationOf } from './clipboard'

/**
 * The ids hold a hyphen and an underscore, as both may occur in them.
 */
const page = '/game/waitingGame/1/8f-1/9_a/challenger/link'
test.each([
  [`https://learn.example.com/app/share/#${page}`, page],
  [`来对战吧 https://link.example.com/#${page}\n`, page],
  [`#${page.replace('link', 'qrcode')}`, page.replace('link', 'qrcode')],
  // What else looks like one would open any page of the app.
  ['#/game/waitingGame/1/8f/9a/challenger/other', undefined],
  ['#/evil?x=/waitingGame/1/8f/9a/challenger/link', undefined],
  ['#/game/waitingGame/2/8f/9a/challenger/link', undefined],
  [page, undefined],
])('%j invites to %j', (text, invitation) => expect(invitationOf(text)).toBe(invitation))

/**
 * Vitest moves `vi.mock` above the imports, so what this factory uses has to be hoisted too. The
 * answer `cancel` ends the check without opening a page.
 */
const showGameDialog = vi.hoisted(() => vi.fn(() => Promise.resolve('cancel')))
vi.mock('@/common/platform/container', () => ({ hasContainer: () => true }))
vi.mock('@/common/dispatch', () => ({
  dispatch: (_: string, name: string) =>
    Promise.resolve(name === 'getClipboardContent' ? 'https://a.example/#/game/waitingGame/1/7/8/challenger/link' : ''),
}))
vi.mock('@/components/social/GameModalDialog/showGameDialog', () => ({ showGameDialog }))

test('a copied invitation is offered', async () => {
  await checkClipboard()
  expect(showGameDialog).toHaveBeenCalledTimes(1)
})
