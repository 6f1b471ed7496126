import type { CSSProperties } from 'vue'
import type { CompAttr } from '@/contracts/lowCode'
import type { LowCodePage } from '../page'
import { px } from './boxStyle'

const isNumber = (value: unknown) => value !== '' && value !== null && Number.isFinite(Number(value))

/** How wide a component is among its neighbours. */
export function layoutItemStyle(styleConfig: CompAttr['styleConfig']): CSSProperties {
  const { mode, type, value } = styleConfig?.size?.width ?? {}
  if (Number(mode) !== 2) return {}
  if (String(type) === '1') return { width: '100%' }
  if (String(type) === '2') return { width: 'auto', display: 'inline-block' }
  return String(type) === '3' ? { width: px(value) ?? '100%', display: 'inline-block' } : {}
}

/** A box that was placed freely: how far it is from which sides of the container around it. */
function placedStyle({
  x,
  y,
  relativePosition = '',
}: { x?: number | string; y?: number | string; relativePosition?: unknown } = {}) {
  if (!isNumber(x ?? '') && !isNumber(y ?? '')) return {}
  const sides = JSON.stringify(relativePosition).toLowerCase()
  const [across, upright] = [sides.includes('right') ? 'right' : 'left', sides.includes('bottom') ? 'bottom' : 'top']
  return { position: 'absolute', zIndex: 1, [across]: px(x ?? 0), [upright]: px(y ?? 0) } as CSSProperties
}

/** A pinned component stands where its author has put it, the others in their row. */
export function itemStyle({ isFixed, top, bottom, left, right, styleConfig }: CompAttr): CSSProperties {
  const pinned: CSSProperties =
    String(isFixed) === 'true'
      ? { position: 'absolute', top, bottom, left, right, zIndex: 1 }
      : placedStyle(styleConfig?.position)
  return { ...pinned, ...layoutItemStyle(styleConfig) }
}

/** Its settings know colours as "#rrggbb", and in percent how much of them is seen. */
function groundColor({ backgroundColor, backgroundOpacity = 100 }: Record<string, string | number> = {}) {
  const seen = Number(backgroundOpacity)
  const isClear = seen < 100 && /^#\w{6}$/.test(String(backgroundColor))
  const alpha = () => Math.round(seen * 2.55).toString(16) // of 255
  return isClear ? `${backgroundColor}${alpha().padStart(2, '0')}` : (backgroundColor as string | undefined)
}
const borderOf = (border: object = {}): CSSProperties =>
  Object.fromEntries(Object.entries(border).filter(([name, value]) => name.startsWith('border') && value))

/** The page's own colours, letters and widths. */
export function pageStyle({ global, appInfor, extraStyle, query }: LowCodePage): CSSProperties {
  const { background, border, font } = global?.appStyle ?? {}
  const { minWidth, maxWidth, padding } = appInfor.styleConfig ?? {}
  return {
    // Ground and edges of "me" are the app's own.
    ...(query.useType !== 'personal' && {
      backgroundColor: groundColor(background),
      padding: padding && ['top', 'right', 'bottom', 'left'].map((side) => px(padding[side] || 0)).join(' '),
    }),
    ...borderOf(border),
    color: font?.fontColor,
    textAlign: font?.textAlign,
    ...(isNumber(minWidth) && { minWidth: px(minWidth) }),
    ...(isNumber(maxWidth) && { maxWidth: px(maxWidth), marginLeft: 'auto', marginRight: 'auto' }),
    // Docked containers stand in the page's flow; what else stays at an edge keeps clear of them.
    '--docked-top': extraStyle.paddingTop,
    '--docked-bottom': extraStyle.paddingBottom,
  }
}
