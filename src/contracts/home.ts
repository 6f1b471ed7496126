/** A home that the company has set up. */
export interface HomeConfig {
  id: string
  name?: string
  /** 0 organisation home, 1 and 2 business homes. */
  type?: number
  organizationId?: string
  /** Handed to the blocks of its pages. */
  viewRule?: unknown
  /** Pages of a business home. */
  pageRelation?: { canvasPageConfigId: string }[]
}

/** A page that administrators compose. */
export interface CanvasPage {
  id: string
  /** 2: for the app. */
  client?: number
  /** JSON text of a `CubeLayout`. */
  layout: string
  /** JSON text of `pageSort`, `hide` and `identity`. */
  extraParam?: string
}

/** An announcement, or with type 3 the news of the yearly study bill. */
export interface SystemNotice {
  id: string
  type: number
  title: string
  /** HTML. */
  content: string
  /** 2: the popup shows the notice's own text. */
  popupContent?: number
}

declare module '@/common/dispatch' {
  interface Actions {
    /** A home by its id, and a company's home for an organisation. */
    getHomeConfig: (query: { configId: string } | { companyId: string; orgId?: string }) => Promise<HomeConfig>
    getBranch: (query: { id: string }) => Promise<HomeConfig>
    /** Resolves when the member may see the business home. An answered refusal has a `status`; without one the network failed. `previewFront` 1: seen by its designer. */
    validateBranchHome: (home: { id: string; isLogin: boolean; previewFront?: 1 }) => Promise<void>
    /** Pages by ids, joined with ",". */
    getCanvasBatch: (query: { ids: string }) => Promise<CanvasPage[]>
    /** False while the company has the application of that key switched off. */
    componentValidate: (applicationKey: string) => Promise<boolean>

    /** Before the search page opens: forget the last results, show what was searched before. */
    emptySearchDatas: () => Promise<void>
    searchSetHistoryShow: (shown: boolean) => Promise<void>
  }
}
