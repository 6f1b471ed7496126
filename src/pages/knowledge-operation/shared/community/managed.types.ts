/** A page of what the text finds. */
export interface ManagedQuery {
  page: number
  pageSize: number
  text: string
}
export type PageOf = Omit<ManagedQuery, 'text'>
