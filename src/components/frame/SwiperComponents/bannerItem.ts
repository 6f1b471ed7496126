/** Any record; the carousel reads its `id`, the field of its picture and, for readers, its name. */
export interface BannerItem {
  id?: string | number
  name?: string
  title?: string
  [field: string]: unknown
}
