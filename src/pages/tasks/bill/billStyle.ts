import { readText } from '@/common/stored'
import type { BillInfo, StudyBill, StudyBillContainer } from './bill.api'
import { hasNothingToShow } from './billFacts'
import { book, colorThemes, STAR_THEME, technology } from './billSkins'

export const billStyleMap = {
  billStyleTechnology: '0',
  billStyleFresh: '1',
  billStyleBook: '2',
  billStyleCustomization: '3',
  billStyleStar: '4',
} as const

export interface ReadBill {
  billInfo: BillInfo
  /** 0 technology, 1 fresh, 2 book: the others are drawn as the fresh one, in their own colours. */
  skinNum: string
  colorIndex: string
  variables: Record<string, string>
  comList: StudyBillContainer[]
  classes: Record<string, boolean>
}

/** How a bill is drawn. */
export function readBill({ billInfo: given = {}, personInfo = {} }: StudyBill): ReadBill {
  const style = String(given.globalStyle ?? '') || billStyleMap.billStyleTechnology
  const isCustom = style === billStyleMap.billStyleCustomization
  const isStar = style === billStyleMap.billStyleStar
  const skinNum = isCustom || isStar ? billStyleMap.billStyleFresh : style
  const index = isCustom ? Number(given.globalTheme ?? 0) + 1 : isStar ? STAR_THEME : 0
  const paint = skinNum === '0' ? technology : skinNum === '2' ? book : (colorThemes[index] ?? colorThemes[0]!)
  const hasLayer = isCustom && given.isLayer !== 0
  // Pictures of the company's own belong to the custom style alone.
  const billInfo = isCustom ? given : { ...given, globalCoverbg: '', globalHomebg: '', globalLstbg: '' }
  return {
    billInfo,
    skinNum,
    colorIndex: String(isStar ? 0 : index),
    variables: {
      ...paint,
      ...(hasLayer &&
        given.isLayer !== undefined &&
        given.layerOpacity !== undefined && { '--bill-picture': String((100 - given.layerOpacity) / 100) }),
    },
    comList: readText<StudyBillContainer[]>(given.containers, []).filter(
      (slide) => !hasNothingToShow(slide, personInfo),
    ),
    classes: {
      'skin-2-bg bill-book': skinNum === '2',
      'bill-technology': skinNum === '0',
      'bill-freshness': skinNum === '1',
      'bill-freshness-white': skinNum === '1' && index === 3,
      'boll-starry-sky': isStar,
      'bill-customization': isCustom && Boolean(given.globalHomebg || given.globalLstbg),
      'custom-styles-layer': hasLayer,
      'custom-styles-no-layer': isCustom && !hasLayer,
    },
  }
}

/** Frames of the book: the cover opens, then a page turns; going back they run the other way. */
export function framesFor(from: number, to: number): [first: number, last: number] {
  if (to === 0) return [13, 0]
  if (from === 0) return [0, 13]
  return to > from ? [14, 38] : [38, 14]
}
