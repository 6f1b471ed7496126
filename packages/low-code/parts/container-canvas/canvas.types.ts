import type { BlockConfig, CubeLayout } from '@/contracts/engine'

/** A block as the canvas stores it, under the cells that it covers. */
export interface CanvasBlock extends BlockConfig {
  /** Of the palette's entry that it was made from. */
  id?: string
  label?: string
  /** Its own size in cells, "rows x columns". */
  density?: string
}
export interface CanvasLayout extends CubeLayout {
  renderList: Record<string, CanvasBlock>[]
  /** Rows and columns of the whole grid: "24x24". */
  rowcol?: string
  deviceType?: 'pc' | 'app'
  canvasType?: string
}
/** The page that a canvas holds. */
export interface CanvasPageObject {
  label?: string
  layout?: CanvasLayout | string
  initPageI18n?: number
  extraParam?: { companyId?: string; identity?: string[] }
  /** "add": made from another page, whose blocks keep their ids for themselves. */
  mode?: string
}
export interface CanvasSettings {
  pageObj?: CanvasPageObject
}
