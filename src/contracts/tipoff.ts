/** A report as the report dialog sends it. */
export interface TipoffRequest {
  /** Reason, "1" to "4". */
  type: string
  /** What the member wrote; may be empty. */
  accuseNote: string
  /** "1" comment, "2" reply. */
  objectType?: string
  /** The object that the reported text belongs to: id, the report's own code of its kind, and name. */
  sourceId: string
  sourceType: number | string
  sourceTitle?: string
  /** The reported text: id, author and words. */
  id?: string
  beUserId?: string
  content?: string
  ext?: unknown
}

/** What a page gets that sends the report itself. */
export interface TipoffReport {
  businessType: number | string
  businessId: string
  type: string
  accuseNote: string
  /** The loading mask is up; the page lowers it when its request has ended. */
  Indicator: { close: () => void }
}

declare module '@/common/dispatch' {
  interface Actions {
    componentsSubmitTipoffUrl: (report: TipoffRequest) => Promise<void>
  }
}
