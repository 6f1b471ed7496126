/*
 * Checks how the palette is chosen and what of it reaches the page. The cases set
 * `root.global.skin` and the `skinPeeler` entry, which the skin functions read afresh at each
 * call, so the order of the steps matters.
 */
import { expect, test, vi } from 'vitest'
import { root } from '@/common/root'
import { activePalette, applySkin, deleteStyle, hexToRgba, initSkin } from './skins'

/**
 * Reads every sheet with the id, since `getElementById` would hide a duplicate.
 */
const sheets = () => [...document.querySelectorAll('style#styles_js')].map((sheet) => sheet.textContent)

// Skin 3 is still set at the end, so the damaged entry leads to palette 1, not to red.
test('the palette on this phone wins over the tenant’s, and that over the first', () => {
  expect(activePalette().title).toBe('科技蓝')
  root.global.skin = 2
  expect(activePalette().themeColor).toBe('#CA2532')
  root.global.skin = 3
  expect(activePalette().title).toBe('科技蓝')
  expect(initSkin(3)).toBeUndefined()
  localStorage.setItem('skinPeeler', initSkin(2)!)
  expect(activePalette().title).toBe('经典红')
  vi.spyOn(console, 'warn').mockReturnValueOnce()
  localStorage.setItem('skinPeeler', 'null{')
  expect(activePalette().title).toBe('科技蓝')
})

// The stored `navBg` fails the six-digit pattern and is dropped whole, while #00AA11 passes and
// becomes 0,170,17.
test('one sheet holds the skin in force, with nothing but colours', () => {
  applySkin()
  localStorage.setItem('skinPeeler', JSON.stringify({ themeColor: '#00AA11', navBg: 'red}body{display:none' }))
  applySkin()
  expect(sheets()).toHaveLength(1)
  expect(sheets()[0]).toContain('--theme:#00AA11')
  expect(sheets()[0]).toContain('--theme-rgb:0,170,17')
  expect(sheets()[0]).not.toContain('body')
  deleteStyle()
  expect(sheets()).toEqual([])
})

test('a colour with an alpha value', () => {
  expect(hexToRgba('#2A70C9', 0.5)).toEqual({ red: 42, green: 112, blue: 201, rgba: 'rgba(42,112,201,0.5)' })
})
