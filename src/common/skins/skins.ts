import { root } from '@/common/root'
import { readStored } from '@/common/stored'
import { palettes, type SkinPalette } from './palettes'
import './skins.css'

export type { SkinPalette } from './palettes'

const SHEET = 'styles_js'

/** The palette kept on this phone, else the one the tenant chose, else the first. */
export function activePalette(): SkinPalette {
  const chosen = palettes[Number(root.global.skin ?? 1)] ?? palettes[1]!
  return { ...chosen, ...readStored<Partial<SkinPalette>>('skinPeeler', {}) }
}

/** Installs a style sheet in place of the one with the same id. */
export function addNewStyle(text: string, id = SHEET): void {
  document.getElementById(id)?.remove()
  const sheet = document.createElement('style')
  sheet.type = 'text/css'
  sheet.id = id
  sheet.textContent = text
  document.head.append(sheet)
}

/** A colour of six hexadecimal digits with an alpha value. */
export function hexToRgba(hex: string, alpha: number): { red: number; green: number; blue: number; rgba: string } {
  const [red, green, blue] = [1, 3, 5].map((start) => parseInt(hex.slice(start, start + 2), 16)) as [
    number,
    number,
    number,
  ]
  return { red, green, blue, rgba: `rgba(${red},${green},${blue},${alpha})` }
}

const VARIABLES: Partial<Record<keyof SkinPalette, string>> = {
  themeColor: '--theme',
  navBg: '--skin-nav-bg',
  navIcon: '--skin-nav-icon',
  navSearch: '--skin-nav-search',
  navSearchFont: '--skin-nav-search-font',
  navFont: '--skin-nav-font',
  newsBg: '--skin-news-bg',
  channelColor: '--skin-channel',
  FooterNavBg: '--skin-footer-bg',
  FooterNavBtnBg: '--skin-footer-btn-bg',
  FooterNavBtnOnBg: '--skin-footer-btn-on-bg',
  FooterNavFont: '--skin-footer-font',
  FooterNavOnFont: '--skin-footer-on-font',
}

/** Gives all pages the colours of a palette. What is no colour stays out of the sheet. */
export function dynamicCss(palette: SkinPalette): void {
  const colours = (Object.entries(VARIABLES) as [keyof SkinPalette, string][]).filter(([field]) =>
    /^#[\da-f]{6}$/i.test(palette[field]),
  )
  const { red, green, blue } = hexToRgba(palette.themeColor, 1)
  const rules = colours.map(([field, variable]) => `${variable}:${palette[field]}`)
  if (![red, green, blue].some(Number.isNaN)) rules.push(`--theme-rgb:${red},${green},${blue}`)
  // Twice the root: a sheet that loads later mustn't win with its defaults.
  addNewStyle(`:root:root{${rules.join(';')}}`)
}

/** The skin in force. Inside an effect it follows the tenant's choice. */
export const applySkin = (): void => dynamicCss(activePalette())

// No page needs these yet.

/** The palette of that number as JSON text; there are two. */
export const initSkin = (number: number): string | undefined => palettes[number] && JSON.stringify(palettes[number])
export const deleteStyle = (): void => document.getElementById(SHEET)?.remove()

/** For containers that draw the page under the status bar and don't say so in the safe area. */
export const setStatueBarHeight = (height: number): void =>
  document.documentElement.style.setProperty('--safe-top', `${height}px`)
