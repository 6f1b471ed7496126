import type { WidgetParams } from '../../base/widget.types'

/** An item that an administrator picked, with what its own service tells of it. */
export interface CustomContentItem {
  id: string
  dataType: number
  dataId: string
  sort: number
  dataName?: string
  dataImagePath?: string
  desc?: string
  /** 0 for card holders, 1 paid, 2 free. */
  label?: number
  payType?: number
  viewNumber?: number
  visits?: number
  /** Tenths of a point. */
  avgScore?: number
  /** 3: an outside subject, which `url` leads to. */
  subjectType?: number | string
  url?: string
}

export interface CustomTag {
  id: string
  name?: string
  /** The chosen items in their order; in the optimised mode the server keeps them. */
  ids?: string[]
  contents: CustomContentItem[]
}

export interface CustomParams extends WidgetParams {
  /** The chosen items in their order. */
  resourceList?: { ids?: string[] }
  tagList?: Omit<CustomTag, 'contents'>[]
  /** The server keeps the order and gives only what is shown. */
  optimized?: boolean
  tagOffModuleId?: string
  showPaymentInfo?: boolean
  showMarking?: boolean
  showStudyTimes?: boolean
}
