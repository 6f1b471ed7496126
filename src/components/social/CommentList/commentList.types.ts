export interface CommentListProps {
  /** What is commented on, its code and name. */
  businessId: string
  businessType?: number
  title?: string
  /** Of `forbiddenKeyApi`: without `showHistory` no comment shows. */
  forbiddenObj?: { estoppelBool?: boolean; showHistory?: boolean }
}
