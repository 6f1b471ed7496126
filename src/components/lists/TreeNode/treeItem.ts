export interface TreeItem {
  id: string | number
  title: string
  children?: TreeItem[]
  /** Its children show. */
  open?: boolean
}
