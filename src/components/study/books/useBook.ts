import { useResizeObserver } from '@vueuse/core'
import type { Book, NavItem, Rendition } from 'epubjs'
import { onBeforeUnmount, ref, shallowRef, type Ref } from 'vue'
import { debounce } from '@/common/platform/debounce'

const withoutPlace = (href: string) => href.split('#')[0] ?? ''

/**
 * A book brings all that it shows. Whatever else it loads would be asked for in its reader's name, our services too. The
 * rule stands before the part's own text, which may be no page at all.
 */
const KEEP_INSIDE = `<meta http-equiv="Content-Security-Policy" content="default-src blob: data: 'unsafe-inline'">`

/** Lays an e-book out in an element of the page, a screen at a time. */
export function useBook(place: Ref<HTMLElement | null>) {
  const contents = shallowRef<NavItem[]>([])
  const current = ref('')
  let book: Book | undefined
  let rendition: Rendition | undefined

  /** The part may be named by its address in the book or from where the contents lie. */
  const findEntry = (href: string) =>
    contents.value.find((entry) => href.endsWith(withoutPlace(entry.href)) || withoutPlace(entry.href).endsWith(href))

  async function show(file: ArrayBuffer): Promise<void> {
    const { default: makeBook } = await import('epubjs')
    const element = place.value
    if (!element) return
    const opened = makeBook()
    await opened.open(file, 'binary')
    // The book's own step, which settles addresses, starts from the text as it was: ours comes after it.
    await opened.opened
    opened.spine.hooks.serialize.register((_: string, part: { output: string }) => {
      part.output = KEEP_INSIDE + part.output
    })
    const { toc } = await opened.loaded.navigation
    const pages = opened.renderTo(element, { width: element.clientWidth, height: element.clientHeight })
    await new Promise((done) => pages.on('attached', done))
    // Closed any earlier, it would stumble over what it still does.
    if (!place.value) return opened.destroy()
    book = opened
    rendition = pages
    contents.value = toc
    rendition.themes.default({ 'img, svg': { 'max-width': '100% !important', height: 'auto !important' } })
    // Left while it was drawn, a part has lost its address.
    rendition.on('rendered', ({ href }: { href?: string }) => {
      if (href) current.value = findEntry(href)?.href ?? current.value
    })
    await rendition.display()
  }
  useResizeObserver(
    place,
    debounce(([entry]: readonly ResizeObserverEntry[]) => {
      const { width = 0, height = 0 } = entry?.contentRect ?? {}
      if (rendition?.location && width && height) rendition.resize(width, height)
    }, 200),
  )
  onBeforeUnmount(() => {
    // What still waits would run without its book.
    rendition?.q.stop()
    book?.destroy()
  })

  return {
    contents,
    current,
    show,
    turn: (isForward: boolean) => (isForward ? rendition?.next() : rendition?.prev()),
    goTo: (href: string) => rendition?.display(href),
  }
}
