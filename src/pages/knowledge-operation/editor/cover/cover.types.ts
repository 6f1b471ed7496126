/** An area of a cover: the cover itself, or one text on it. */
export interface CoverArea {
  /** Of its style record and its element. */
  code: string
  /** The cover itself. */
  isParent?: boolean
  /** Style field with the path of the background picture. */
  backgroundCode?: string
  /** Style field with the text. */
  titleCode?: string
  /** Shown where the style has no text. */
  label?: string
  showShadow?: boolean
  /** Shown only while this style field equals `on`. */
  showConfig?: { code: string; on: string | number }
  className?: string
}
/** CSS lengths and colours, and the fields that the areas name. */
export type AreaStyle = Record<string, string | undefined>

export interface CoverOptions {
  /** In the order in which they are drawn. */
  options: readonly CoverArea[]
  /** false: only elements. */
  drawable?: boolean
  dragable?: boolean
  dragX?: boolean
  dragY?: boolean
  /** How much of a dragged area stays on the cover. */
  dragSurplusPercent?: string | number
  /** Pixels of the canvas for each of the template. */
  ratio?: number
  change?: (moved: { areaCode: string; top: string; left: string }) => void
  /** Without a canvas where a picture didn't load. */
  afterCanvasRender?: (canvas: HTMLCanvasElement | undefined) => void
}
