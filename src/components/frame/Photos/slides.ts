import { getModuleCoverUrlNotCDN } from '@/common/settings/addresses'
import type { GalleryItem } from './photos.types'

/** Wide enough for a phone; a plan of 8,000 pixels would only cost memory. */
const WIDEST = 750

function measure(src: string): Promise<{ w: number; h: number }> {
  return new Promise((done) => {
    const picture = new Image()
    picture.onload = () => done({ w: picture.naturalWidth, h: picture.naturalHeight })
    // The gallery shows its own mark for a picture that can't be loaded.
    picture.onerror = () => done({ w: WIDEST, h: WIDEST })
    picture.src = src
  })
}

async function slideOf({ src, name: alt = '', ...known }: GalleryItem): Promise<object> {
  const address = getModuleCoverUrlNotCDN(src)
  const { w, h } = known.w && known.h ? { w: known.w, h: known.h } : await measure(address)
  return {
    src: address,
    alt,
    ...(w > WIDEST ? { width: WIDEST, height: Math.round((h * WIDEST) / w) } : { width: w, height: h }),
  }
}

/** The gallery would draw a picture out of shape before its size is known. */
const WAITING = { html: '<span class="ui-spinner"></span>' }

/** Slides as the gallery takes them. Each gets its picture when it is wanted: who opens one photo doesn't load the whole album. */
export function makeSlides(
  list: readonly GalleryItem[],
  onReady: (at: number) => void,
): { slides: object[]; want: (at: number) => Promise<void> } {
  const slides: object[] = list.map(() => WAITING)
  const wanted = new Set<number>()
  return {
    slides,
    async want(at) {
      if (wanted.has(at)) return
      wanted.add(at)
      slides[at] = await slideOf(list[at]!)
      onReady(at)
    },
  }
}
