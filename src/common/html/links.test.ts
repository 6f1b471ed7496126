/*
 * Taps markup and checks where `clickATag` leads: pages of the app open directly, other addresses
 * go through `/jumpOut`, and phone numbers are left to the phone. `openPage` is mocked, so only
 * the address handed to it counts.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { openPage } from '@/common/navigation/navigation'
import { clickATag } from './links'

vi.mock('@/common/navigation/navigation', () => ({ openPage: vi.fn() }))
beforeEach(() => {
  vi.clearAllMocks()
  window._domain_ = 'https://a.example/app/share'
})

/** Whether the tap was taken from the browser, and from the row around the text. The simulated one would follow the link before the event comes up to a handler. */
function tap(markup: string): [fromBrowser: boolean, fromRow: boolean] {
  // The target is the `b`, so a link around it is found only by climbing up from the tapped
  // element.
  document.body.innerHTML = markup
  const [preventDefault, stopPropagation] = [vi.fn(), vi.fn()]
  clickATag({ target: document.querySelector('b'), preventDefault, stopPropagation } as unknown as Event)
  return [preventDefault.mock.calls.length > 0, stopPropagation.mock.calls.length > 0]
}
const outside = (address: string, text = 'a') =>
  `/jumpOut/${encodeURIComponent(address)}?name=${encodeURIComponent(text)}`

// With an empty href the text supplies the address. '/files/plan.pdf' is completed with the host
// of `_domain_`, without its path. The script address is no web address, so the raw href is what
// gets encoded.
test.each([
  ['#/study/course/detail/7', 'a', '/study/course/detail/7'],
  [`${location.href.split('#')[0]}#/rank?x=1`, 'a', '/rank?x=1'],
  ['https://other.test/x#/y', 'a', outside('https://other.test/x#/y')],
  ['', 'https://other.test/in-text', outside('https://other.test/in-text', 'https://other.test/in-text')],
  ['/files/plan.pdf', 'a', outside('https://a.example/files/plan.pdf')],
  ['javascript:alert(1)', 'a', outside('javascript:alert(1)')],
])('a tapped link to "%s" with the text "%s" opens %s', (href, text, opened) => {
  expect(tap(`<a href="${href}"><b>${text}</b></a>`)).toEqual([true, true])
  expect(vi.mocked(openPage).mock.calls).toEqual([[opened]])
})

test('the phone opens numbers; a tap beside a link does nothing', () => {
  // The browser keeps this tap, since its default action is what dials, but the row around must
  // not react.
  expect(tap('<a href="tel:110"><b>a</b></a>')).toEqual([false, true])
  expect(tap('<p><b>a</b><a href="#/x">c</a></p>')).toEqual([false, false])
  expect(openPage).not.toHaveBeenCalled()
})
