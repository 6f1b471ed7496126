/*
 * Mounts the PDF viewer on a document whose pages and password each test decides, and reads the
 * outcome from its events and markup. The tests share `document` and `password`, so each sets what
 * it depends on before mounting. `flushPromises` then lets the opening and the first page requests
 * settle before anything is checked.
 */
import { flushPromises, mount } from '@vue/test-utils'
import { expect, test, vi } from 'vitest'
import CPdfScroll from './CPdfScroll.vue'

/**
 * Vitest moves `vi.mock` above the imports, so values its factory uses must be hoisted as well.
 */
const document = vi.hoisted(() => ({ numPages: 2, getPage: vi.fn(), destroy: vi.fn() }))
/** Empty: the document isn't locked. */
const password = vi.hoisted(() => ({ value: '' }))
// Only `openPdf` is replaced; the module's other exports stay real.
vi.mock('./openPdf', async (original) => ({
  ...(await original<object>()),
  openPdf: (
    _: unknown,
    { askPassword }: { askPassword: (isWrong: boolean, unlock: (typed: string) => void) => void },
  ) =>
    new Promise((open) => {
      // A wrong password asks again with `isWrong` set, and the promise stays pending until the
      // right one is typed.
      const ask = (isWrong: boolean) =>
        askPassword(isWrong, (typed) => (typed === password.value ? open(document) : ask(true)))
      if (password.value) ask(false)
      else open(document)
    }),
}))

test('a page that can’t be read offers another try; one that is still being read when the member leaves says nothing', async () => {
  document.getPage.mockRejectedValue(new Error('damaged'))
  const viewer = mount(CPdfScroll, { props: { pdfurl: 'a.pdf' } })
  await flushPromises()
  expect(viewer.findComponent({ name: 'StatusComponentApp' }).props('status')).toBe('loadError')
  viewer.unmount()

  const warned = vi.spyOn(console, 'warn')
  // The promise below runs its function at once, so `end` already rejects that page request when
  // the viewer is mounted.
  let end = (_: Error) => undefined as void
  document.getPage.mockReturnValue(
    new Promise((_, reject) => {
      end = reject
    }),
  )
  const left = mount(CPdfScroll, { props: { pdfurl: 'a.pdf' } })
  await flushPromises()
  // The order matters: the viewer has to be gone before the page fails, or this would be the
  // ordinary load error from above.
  left.unmount()
  end(new Error('Transport destroyed'))
  await flushPromises()
  expect(warned).not.toHaveBeenCalled()
})

test('pages are told as they are turned, the last one also where a document has no other', async () => {
  document.getPage.mockResolvedValue({ getViewport: () => ({ width: 1, height: 1 }) })
  const read = async (numPages: number) => {
    document.numPages = numPages
    const viewer = mount(CPdfScroll, { props: { pdfurl: 'a.pdf' } })
    await flushPromises()
    const { scrollPage } = viewer.vm as unknown as { scrollPage: (page: number) => void }
    // For three pages this turns to 3 and back to 1; a single page has nowhere to turn.
    if (numPages > 1) for (const page of [numPages, 1]) scrollPage(page)
    const told = [viewer.emitted('to-last-page'), viewer.emitted('pageChange')]
    viewer.unmount()
    return told
  }
  const scrolled = vi.spyOn(HTMLElement.prototype, 'scrollIntoView')
  // A single page is the last one on opening, so `true` is told without any `pageChange`, whose
  // record is then `undefined`.
  expect(await read(1)).toEqual([[[true]], undefined])
  // What stands over the document stays in sight.
  expect(scrolled).not.toHaveBeenCalled()
  // The first `false` comes from opening at page 1, the `true` from page 3 and the final `false`
  // from the way back.
  expect(await read(3)).toEqual([
    [[false], [true], [false]],
    [[3], [1]],
  ])
})

test('at the end of slides the last one counts, though it never gets to the middle', async () => {
  document.getPage.mockResolvedValue({ getViewport: () => ({ width: 1, height: 1 }) })
  document.numPages = 3
  const viewer = mount(CPdfScroll, { props: { pdfurl: 'a.pdf' } })
  await flushPromises()
  // Pages 1 to 3 end at 250, 470 and 690. An element without a page number also ends at 690, level
  // with the last page, which is how the end of the slides looks.
  vi.spyOn(HTMLElement.prototype, 'getBoundingClientRect').mockImplementation(function (this: HTMLElement) {
    return { bottom: 30 + 220 * Number(this.dataset.pageNumber ?? 3) } as DOMRect
  })
  window.dispatchEvent(new Event('scroll'))
  // Waits, since the answer to scrolling needn't come at once; only the latest event counts.
  await vi.waitFor(() => expect(viewer.emitted('to-last-page')?.at(-1)).toEqual([true]))
  viewer.unmount()
})

test('a locked document asks until the password is right', async () => {
  // Set before mounting, because `openPdf` looks at it when called. A test added after this one
  // has to empty it again.
  password.value = 'lean'
  const viewer = mount(CPdfScroll, { props: { pdfurl: 'a.pdf' } })
  await flushPromises()
  const type = async (typed: string) => {
    await viewer.get('input').setValue(typed)
    await viewer.get('form').trigger('submit')
    await flushPromises()
  }
  expect(viewer.find('[role=alert]').exists()).toBe(false)
  await type('guess')
  expect(viewer.find('[role=alert]').exists()).toBe(true)
  // This page never arrives: it's enough that reading begins once the document is unlocked.
  document.getPage.mockReturnValue(new Promise(() => undefined))
  await type('lean')
  expect([viewer.find('input').exists(), document.getPage.mock.calls.length > 0]).toEqual([false, true])
  viewer.unmount()
})
