import { promiseTimeout } from '@vueuse/core'
import { toast } from '@/common/feedback/feedback'
import { masked } from '@/common/feedback/masked'
import { t } from '@/common/i18n/i18n'
import { hasContainer } from '@/common/platform/container'
import { isChrome } from '@/common/platform/platform'
import { saveFile } from '@/common/platform/saveFile'
import { toAlbum } from './toAlbum'

/** In place of a picture that the store has lost: without one the whole card would be refused. */
const NOTHING = 'data:image/gif;base64,R0lGODlhAQABAAAAACH5BAEKAAEALAAAAAABAAEAAAICTAEAOw=='

const SHOWS_NOTHING = 'img:not(.qrcode):not([src]), img[src=""]'

const PAINT = ['fill', 'stroke', 'stroke-width', 'stroke-dasharray', 'opacity', 'font-size', 'font-weight']
/** Drawings are copied without the page's styles, and would come out black: until then each part bears its own. */
function holdColours(card: HTMLElement): () => void {
  const parts = [...card.querySelectorAll<SVGElement>('svg *')]
  const before = parts.map((part) => part.getAttribute('style'))
  for (const part of parts) {
    const shown = getComputedStyle(part)
    for (const name of PAINT) part.style.setProperty(name, shown.getPropertyValue(name))
  }
  return () =>
    parts.forEach((part, n) =>
      before[n] == null ? part.removeAttribute('style') : part.setAttribute('style', before[n]),
    )
}

/** Milliseconds for QR codes, which wait for a short link and their own code first. */
const PATIENCE = 8000
/** They stand without an address until they are drawn. */
async function whenWhole(card: HTMLElement): Promise<void> {
  const coming = [...card.querySelectorAll<HTMLImageElement>('.qrcode:not([src])')]
  const drawn = coming.map((code) => new Promise((done) => code.addEventListener('load', done, { once: true })))
  await Promise.race([Promise.all(drawn), promiseTimeout(PATIENCE)])
}

async function draw(card: HTMLElement): Promise<HTMLCanvasElement> {
  const { toCanvas } = await import('html-to-image')
  await whenWhole(card)
  const drawOnce = () =>
    toCanvas(card, {
      width: card.offsetWidth,
      height: card.offsetHeight,
      pixelRatio: 2,
      skipFonts: true,
      imagePlaceholder: NOTHING,
      // A remark in the markup may hold what no picture may; an image that shows nothing would refuse the whole card.
      filter: (node: Node) =>
        node.nodeType !== Node.COMMENT_NODE && !(node instanceof Element && node.matches(SHOWS_NOTHING)),
      // Where the card stands on the page is no matter of the picture.
      style: { transform: 'none', margin: '0' },
    })
  const release = holdColours(card)
  try {
    // Safari, which calls an iPad a Mac, leaves the pictures out of a first drawing.
    if (!isChrome) await drawOnce()
    return await drawOnce()
  } finally {
    release()
  }
}

async function handOver(canvas: HTMLCanvasElement, name: string, isShared: boolean): Promise<void> {
  const blob = await new Promise<Blob | null>((resolve) => canvas.toBlob(resolve))
  if (!blob) throw new Error('the picture is too big')
  const file = new File([blob], name, { type: blob.type })
  if (isShared && typeof navigator.canShare === 'function' && navigator.canShare({ files: [file] })) {
    try {
      return await navigator.share({ files: [file] })
    } catch (refusal) {
      if ((refusal as Error).name === 'AbortError') return // The member has changed their mind.
      console.warn('share', refusal)
    }
  }
  saveFile(file, name)
}

/**
 * Keeps what stands on a card as a picture, in twice its size: in the phone's album, or as a download; `isShared` offers
 * the browser's own share sheet first. The member is told how it went.
 */
export async function savePicture(card: HTMLElement, name: string, { isShared = false } = {}): Promise<void> {
  try {
    const canvas = await masked(() => draw(card))
    if (!hasContainer()) return await handOver(canvas, `${name || 'picture'}.png`, isShared)
    await toAlbum('saveImageDataToLibrary', canvas)
  } catch (failure) {
    console.warn('picture of a card', failure)
    toast(t('mrl.105105'))
  }
}
