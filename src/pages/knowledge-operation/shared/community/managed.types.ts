/** A page of what the text finds. */
export interface ManagedQuery {
  page: number
  pageSize: number
  text: string
}
export type PageOf = Omit<ManagedQuery, 'text'>

/** What can be done with a row: a page opens, or the service is told at once or after a question. */
export type RowAct = { name: string } & (
  | { open: () => unknown }
  | { work: () => Promise<unknown>; /** Said afterwards. */ done: string; question?: string }
)
