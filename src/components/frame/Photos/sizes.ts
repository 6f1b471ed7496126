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

/** The gallery must know how large its pictures are before it shows them. */
export async function withSizes<T extends GalleryItem>(items: readonly T[]): Promise<(T & { w: number; h: number })[]> {
  return Promise.all(items.map(async (item) => {
    const { w, h } = item.w && item.h ? { w: item.w, h: item.h } : await measure(item.src)
    return w > WIDEST ? { ...item, w: WIDEST, h: Math.round(h * WIDEST / w) } : { ...item, w, h }
  }))
}
