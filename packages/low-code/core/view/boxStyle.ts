import type { CSSProperties } from 'vue'

type Amount = number | string | null | undefined
type Sides<T> = Partial<Record<'top' | 'right' | 'bottom' | 'left', T>>
interface Length {
  mode?: Amount
  type?: Amount
  value?: Amount
  unit?: string
}

/** How the style panels of the designer describe the box of a component. */
export interface StyleConfig {
  direction?: string
  size?: {
    width?: Length
    height?: Length
    minHeight?: Length
    maxHeight?: Length
    overflow?: { value?: string }
  }
  background?: { type?: string; colorValue?: string; [setting: string]: unknown }
  opacity?: { opacityValue?: Amount }
  font?: {
    fontFamily?: string
    fontSize?: Amount
    color?: string
    textAlign?: 'left' | 'center' | 'right'
    verticalAlign?: string
    letterSpacing?: Amount
    lineHeight?: Amount
  }
  margin?: Sides<Amount>
  padding?: Sides<Amount>
  border?: { color?: string; style?: string; width?: Amount; show?: Sides<boolean> }
  radius?: { size?: Amount; position?: Sides<boolean> }
  shadow?: { color?: string; direction?: string; long?: Amount }
}
/** What a component's "hover" actions say. */
export interface HoverParams {
  bg?: string
  background?: string
  scale?: string
  fontColor?: string
  color?: string
  shadow?: string
}

const SIDES = ['top', 'right', 'bottom', 'left'] as const
const isGiven = (value: Amount) => value !== '' && value !== null && value !== undefined
/** Settings are numbers of pixels, or empty. */
export const px = (value: Amount): string | undefined => (isGiven(value) ? `${Number(value)}px` : undefined)
const around = (sides: Sides<Amount> | undefined) =>
  SIDES.some((side) => Number(sides?.[side])) ? SIDES.map((side) => px(sides![side] ?? 0)).join(' ') : undefined

/** "box-count": the width is shared in twelfths. */
const widthOf = ({ mode, value, unit }: Length = {}) =>
  Number(mode) === 2 || !isGiven(value) || Number(value) === 12
    ? undefined
    : unit === 'box-count'
      ? `${(Number(value) / 12) * 100}%`
      : px(value)

/** A height that the author has set; "2" follows the width that the box has. */
function heightOf({ type, value }: Length = {}, width?: number): string | undefined {
  if (String(type) === '2') return width ? px(width) : undefined
  return String(type) === '3' ? px(value) : undefined
}
export const hasHeight = ({ size }: StyleConfig): boolean => ['2', '3'].includes(String(size?.height?.type))

function borderOf({ color, style, width, show }: NonNullable<StyleConfig['border']>): CSSProperties {
  if (!SIDES.some((side) => show?.[side])) return {}
  return {
    borderColor: color,
    borderStyle: style,
    borderWidth: SIDES.map((side) => (show?.[side] ? px(width ?? 1) : 0)).join(' '),
  }
}

/** "top" stands for the upper left corner, and so on round the box. */
function radiusOf({ size, position }: NonNullable<StyleConfig['radius']>): CSSProperties {
  if (!SIDES.some((side) => position?.[side])) return {}
  return { borderRadius: SIDES.map((side) => (position?.[side] ? px(size ?? 0) : 0)).join(' '), overflow: 'hidden' }
}

function shadowOf({ color, direction = '', long }: NonNullable<StyleConfig['shadow']>): CSSProperties {
  const length = Number(long)
  if (!length) return {}
  const x = direction.includes('left') ? -length : direction.includes('right') ? length : 0
  const y = direction.includes('up') ? -length : direction.includes('down') ? length : 0
  return { boxShadow: `${x}px ${y}px ${length}px ${color}` }
}

/** Their words keep the colour of the app, whatever was set. */
const OWN_COLOR = [
  ...['uploadimg', 'uploadfile', 'timeselect', 'personnel', 'apartment', 'object-selection-single'],
  ...['object-selection-multiple', 'switch', 'ueditor', 'quill-editor', 'form-table', 'paas-button', 'progress'],
  ...['tree', 'rate'],
]

function fontOf(font: StyleConfig['font'], compName: string): CSSProperties {
  if (!font) return {}
  return {
    fontFamily: font.fontFamily,
    fontSize: px(font.fontSize),
    color: OWN_COLOR.includes(compName) ? undefined : font.color,
    textAlign: font.textAlign,
    letterSpacing: px(font.letterSpacing),
    lineHeight: px(font.lineHeight),
  }
}

const HOVER_SCALES: Record<string, string> = { enlarge: 'scale(1.2)', narrow: 'scale(0.8)' }
export function hoverStyle({ bg, background, scale = '', fontColor, color, shadow }: HoverParams): CSSProperties {
  const transform = HOVER_SCALES[scale]
  return {
    ...(bg === 'show' && background && { background }),
    ...(transform && { transform, transformOrigin: 'left' }),
    ...(fontColor === 'show' && color && { color }),
    ...(shadow === 'show' && { boxShadow: '#aaa 5px 5px 5px' }),
  }
}

/** The box of a component as its author wants it; without settings it looks as the app does. `width`: the measured one. */
export function boxStyle(config: StyleConfig, compName: string, isLayout: boolean, width?: number): CSSProperties {
  const { direction, size = {}, opacity, font, margin, padding, border, radius, shadow } = config
  const height = heightOf(size.height, width)
  const opacityValue = Number(opacity?.opacityValue ?? 100)
  return {
    direction: direction === 'inherit' ? undefined : (direction as CSSProperties['direction']),
    width: widthOf(size.width),
    height,
    minHeight: px(size.minHeight?.value),
    maxHeight: px(size.maxHeight?.value),
    overflow: height ? (isLayout ? size.overflow?.value : 'hidden') : px(size.maxHeight?.value) && 'auto',
    opacity: opacityValue === 100 ? undefined : opacityValue / 100,
    ...fontOf(font, compName),
    margin: around(margin),
    padding: around(padding),
    ...(border && borderOf(border)),
    ...(radius && radiusOf(radius)),
    ...(shadow && shadowOf(shadow)),
  }
}

/** Where the content stands in a box of set height. */
export function childStyle({ font }: StyleConfig, isLayout: boolean): CSSProperties {
  if (font?.verticalAlign === 'text-bottom')
    return { display: 'flex', flexDirection: 'column', justifyContent: 'flex-end' }
  const isCentred = (font?.verticalAlign ?? 'middle') === 'middle' && !isLayout
  // "safe": what is higher than its box begins at the top.
  return isCentred ? { display: 'flex', flexDirection: 'column', justifyContent: 'safe center' } : {}
}
