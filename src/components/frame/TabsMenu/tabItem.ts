/** A tab with a name of its own; `num` tells it apart where tabs go by number. */
export interface TabItem {
  name: string
  num?: number | string
  [field: string]: unknown
}
