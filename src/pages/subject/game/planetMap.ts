import type { SubjectChapter, SubjectSection } from '@/contracts/subject'
import { isDone } from '../shared/order'

export interface MapSection extends SubjectSection {
  /** Every required section before it is finished, and so is it. */
  pass: boolean
}
export interface Planet {
  id: string
  name: string
  /** From 1. */
  order: number
  /** The required ones, last first. */
  courseChapterSections: MapSection[]
  /** The optional ones. */
  popupList: SubjectSection[]
  isFinish: boolean
  /** The member has come as far as this chapter. */
  isActive: boolean
}
export interface PlanetMap {
  /** Last chapter first: the map is drawn from the top, and the way begins at the bottom. */
  list: Planet[]
  /** All required sections in study order. */
  total: MapSection[]
  /** The next one to reach; none once all are finished. */
  curSection?: MapSection
}

export function setList(chapters: readonly SubjectChapter[]): PlanetMap {
  let isOnWay = true
  let curSection: MapSection | undefined
  const total: MapSection[] = []
  const list = chapters.map(({ id, name, courseChapterSections }, n): Planet => {
    const isActive = isOnWay
    const required = courseChapterSections
      .filter((section) => section.required === 1)
      .map((section): MapSection => {
        isOnWay &&= isDone(section)
        const own = { ...section, pass: isOnWay }
        if (!isOnWay) curSection ??= own
        return own
      })
    total.push(...required)
    return {
      id,
      name,
      order: n + 1,
      isActive,
      isFinish: required.every(isDone),
      courseChapterSections: required.reverse(),
      popupList: courseChapterSections.filter((section) => section.required !== 1),
    }
  })
  return { list: list.reverse(), total, curSection }
}

/** One after another on the way; the optional ones of a chapter as soon as the member has come there. */
export function isReachable({ list, total, curSection }: PlanetMap, { id }: Pick<SubjectSection, 'id'>): boolean {
  if (id === curSection?.id || total.some((section) => section.pass && section.id === id)) return true
  return list.some(({ isActive, popupList }) => isActive && popupList.some((section) => section.id === id))
}

/** Geometry of a theme's background, in px on a screen 375 px wide. */
export interface PlanetThemeLayout {
  /** With fewer chapters and sections the spacing stays as it is. */
  limitNum: number
  paddingTop: number
  paddingBottom: number
  /** Of one tile, and the places where a stage ends in it. */
  bgHeight: number
  bgHeightArray: number[]
  themeType: number
}
export const themeLayouts: Partial<Record<number, PlanetThemeLayout>> = {
  3: {
    limitNum: 14,
    paddingTop: 432,
    paddingBottom: 670,
    bgHeight: 1680,
    bgHeightArray: [581, 947, 1314, 1680],
    themeType: 3,
  },
  5: { limitNum: 8, paddingTop: 468, paddingBottom: 1020, bgHeight: 404, bgHeightArray: [404, 808], themeType: 5 },
}

/** Top spacing in px with which the way ends where a stage of the background does; nothing: it stays. */
export function calcPadding(
  { limitNum, paddingTop, paddingBottom, bgHeight, bgHeightArray, themeType }: PlanetThemeLayout,
  { items, height, width }: { items: number; height: number; width: number },
): number | undefined {
  if (items < limitNum || !height) return undefined
  const scale = width / 375
  const filled = Math.ceil((height - (paddingBottom + paddingTop) * scale) % (bgHeight * scale))
  if (!filled) return undefined
  const end = bgHeightArray.map((place) => place * scale).find((place) => place >= filled)
  const missing = end === undefined ? 0 : Math.ceil(Math.max(0, end - filled))
  if (missing < 1) return undefined
  return themeType === 5 ? paddingTop * scale - filled + 1 : paddingTop * scale + missing
}

const DIGITS = '零一二三四五六七八九'
const UNITS = ['', '十', '百', '千', '万', '十万', '百万', '千万', '亿', '十亿', '百亿', '千亿']

export function numberToChinese(number: number): string {
  if (number < 0) throw new Error('请输入自然数')
  let [text, hasZero] = ['', false]
  const digits = [...String(number)].map(Number)
  digits.forEach((digit, at) => {
    if (!digit) return void (hasZero = true)
    text += `${hasZero ? DIGITS[0] : ''}${DIGITS[digit]}${UNITS[digits.length - 1 - at]}`
    hasZero = false
  })
  return number < 100 ? text.replace(/^一十/, '十') : text
}
