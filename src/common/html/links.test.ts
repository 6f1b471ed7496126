import { beforeEach, expect, test, vi } from 'vitest'
import { openPage } from '@/common/navigation/navigation'
import { clickATag } from './links'

vi.mock('@/common/navigation/navigation', () => ({ openPage: vi.fn() }))
const open = vi.fn()
vi.stubGlobal('open', open)
beforeEach(() => void vi.clearAllMocks())

/** Whether the tap was taken from the browser. The simulated one would follow the link before the event comes up to a handler. */
function tap(markup: string): boolean {
  document.body.innerHTML = markup
  const preventDefault = vi.fn()
  clickATag({ target: document.querySelector('b'), preventDefault } as unknown as Event)
  return preventDefault.mock.calls.length > 0
}

test('a tapped link opens in the app, an outside one beside it', () => {
  expect(tap('<a href="#/study/course/detail/7"><b>a</b></a>')).toBe(true)
  expect(openPage).toHaveBeenCalledWith('/study/course/detail/7')
  expect(tap('<a href="https://other.test/x#/y"><b>a</b></a>')).toBe(true)
  expect(open).toHaveBeenCalledWith('https://other.test/x#/y', '_blank', 'noopener')
})

test('the phone opens numbers; a tap beside a link does nothing', () => {
  expect(tap('<a href="tel:110"><b>a</b></a>')).toBe(false)
  expect(tap('<p><b>a</b><a href="#/x">c</a></p>')).toBe(false)
  expect(openPage).not.toHaveBeenCalled()
  expect(open).not.toHaveBeenCalled()
})
