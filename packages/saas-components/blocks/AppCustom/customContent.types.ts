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
  /** 3: an outside subject. */
  subjectType?: number
}

export interface CustomTag {
  id: string
  name?: string
  ids: string[]
  contents: CustomContentItem[]
}
