/*
 * Puts web views, file readers and two-button questions over the app. Web views and readers both
 * run through show, which keeps a record in the shared set from opening until the page has closed,
 * so the set tells what lies on top and whether a reader is among it.
 */
import { findFile, readFile } from './files'
import { ask, element, openNativePage } from './sheet'

/** Native pages that lie over the app: web view and readers. The container tells the page when one of its readers rests and goes on. */
const open = new Set<{ close: () => void; isReader: boolean }>()
/**
 * Closing only settles the page's promise; show takes the record out of the set a moment later, so
 * isReading can still be true right after this call.
 */
export const closePages = (): void => [...open].forEach(({ close }) => close())
export const isReading = (): boolean => [...open].some(({ isReader }) => isReader)

type PageHook = 'docPauseCallBack' | 'docResumeCallBack' | 'getSwitchTimes'
export const callPage = (name: PageHook): void =>
  (window as unknown as Record<PageHook, (() => void) | undefined>)[name]?.()

async function show(title: string, content: HTMLElement, isReader: boolean): Promise<void> {
  const page = openNativePage(title, content)
  const own = { close: page.close, isReader }
  open.add(own)
  await page.closed
  open.delete(own)
}

export async function openWebView({ url, title = url }: { url: string; title?: string }): Promise<void> {
  await show(title, element('iframe', { src: url }), false)
}

/** Shows the file; rejects when it isn't on the phone. */
export async function openReader(path: string, title: string): Promise<void> {
  const file = await findFile(path)
  if (!file) throw new Error(`the reader can't open ${path}`)
  const address = URL.createObjectURL(await readFile(path))
  const content = element(
    'div',
    { className: 'page', style: 'position:static;flex:1' } as never,
    element('p', { textContent: `${file.path}\n${file.size} bytes` }),
  )
  if (file.type === 'application/pdf') content.append(element('embed', { src: address, type: file.type }))
  await show(title, content, true)
  // Waits until show has settled, because the embedded document loads from this address while the
  // page is open.
  URL.revokeObjectURL(address)
}

export async function popup({
  message,
  confirmBtnText,
  cancleBtnText,
}: {
  message: string
  confirmBtnText: string
  cancleBtnText: string
}): Promise<string> {
  return (await ask(message, [confirmBtnText, cancleBtnText])) === 0 ? 'confirm' : 'cancel'
}
