import { CoverCanvas } from './CoverCanvas'
import type { AreaStyle, CoverArea, CoverOptions } from './cover.types'

const AREAS: CoverArea[] = [
  { code: 'cover', isParent: true },
  { code: 'title', titleCode: 'text' },
  { code: 'name', titleCode: 'text', showConfig: { code: 'isShown', on: '1' } },
]
const GROUNDS = 5

const look = (name: string) => getComputedStyle(document.documentElement).getPropertyValue(name).trim()
/** The longer the title the smaller its letters: up to 60 characters fit. */
const sizeOf = ({ length }: string) => (length <= 16 ? 26 : length <= 36 ? 20 : 16)

function stylesOf(title: string, name: string): Record<string, AreaStyle> {
  // Lists cut a cover at both sides, down to 4 by 3.
  const text = { color: look('--text-1'), fontFamily: look('--font'), left: '44px', width: '232px', textAlign: 'left' }
  return {
    cover: { width: '320px', height: '180px', backgroundColor: look(`--tile-${(title.length % GROUNDS) + 1}`) },
    title: { ...text, top: '24px', fontSize: `${sizeOf(title)}px`, fontWeight: 'bold', lineHeight: '1.4', text: title },
    name: { ...text, top: '146px', fontSize: '12px', text: name, isShown: name ? '1' : '0' },
  }
}

/** The usual cover with the title and the account's name on it. */
export function makeTitleCover(
  place: string | HTMLElement,
  title: string,
  name: string,
  options: Partial<CoverOptions>,
): CoverCanvas {
  const cover = new CoverCanvas(place, { options: AREAS, ratio: 2, dragSurplusPercent: '30%', ...options })
  cover.styles = stylesOf(title, name)
  return cover
}

/** A data address, or an empty text where nothing could be drawn. */
export async function createRandomCover(title: string, name = ''): Promise<string> {
  const cover = makeTitleCover('', title, name, {})
  await cover.draw()
  return cover.canvasObject?.toDataURL('image/png') ?? ''
}
