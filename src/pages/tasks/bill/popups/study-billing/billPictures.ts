import { t } from '@/common/i18n/i18n'
import type { StudyBillingInfo } from '@/contracts/tasks'
import book from './covers/book.svg'
import fresh from './covers/fresh.svg'
import sky from './covers/sky.svg'
import technology from './covers/technology.svg'

const CUSTOM = 3
const COVERS: Partial<Record<number, string>> = { 0: technology, 1: fresh, 2: book, [CUSTOM]: fresh, 4: sky }

/** The picture of a style; the custom one has its own, or else the fresh one's. */
export const coverOf = (style: unknown): string => COVERS[Number(style)] ?? ''

interface TitleSet {
  from: number
  to: number
  color: string
  glow: string
}
const freshTitles: TitleSet = { from: 2022, to: 2028, color: '#0f5f4b', glow: '#ffffff' }
const TITLES: Partial<Record<number, TitleSet>> = {
  0: { from: 2022, to: 2028, color: '#e6f4ff', glow: '#2aa5ff' },
  1: freshTitles,
  [CUSTOM]: freshTitles,
  4: { from: 2024, to: 2028, color: '#ffe9b0', glow: '#6a5cc8' },
}

/** The year as lettering; each set holds the years that it was drawn for. */
function drawTitle({ from, to, color, glow }: TitleSet, year: number): string {
  if (!(year >= from && year <= to)) return ''
  const line = (y: number, size: number, text: string) =>
    `<text x="150" y="${y}" font-size="${size}" text-anchor="middle" font-family="sans-serif" font-weight="700" fill="${color}" stroke="${glow}" stroke-width="3" paint-order="stroke">${text}</text>`
  return `data:image/svg+xml,${encodeURIComponent(`<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 300 84">${line(42, 40, String(year))}${line(76, 24, t('mrl.bill.name'))}</svg>`)}`
}

export interface BillPictures {
  cover: string
  /** Lettering; empty: none. */
  title: string
  /** The title stands in plain words. */
  isPlain: boolean
}

/** What the popup shows of a bill: the custom style has a cover of its own with nothing over it, or looks like the fresh one. */
export function picturesOf({ globalStyle, globalHomebg, billYear }: StudyBillingInfo): BillPictures {
  const style = Number(globalStyle)
  if (style === CUSTOM && globalHomebg) return { cover: globalHomebg, title: '', isPlain: false }
  const titles = TITLES[style]
  return { cover: coverOf(style), title: titles ? drawTitle(titles, Number(billYear)) : '', isPlain: !titles }
}
