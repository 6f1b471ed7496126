/** Background of a block: `backgroundType` 1 a colour, 2 a gradient from `backgroundGradualVal`, else a picture. Without `showBackground` it is white. */
export interface BlockBackground {
  showBackground?: boolean
  backgroundType?: number
  color?: string
  backgroundGradualVal?: string
  /** Stored address. */
  backgroundImage?: string
  /** Percent. */
  opacity?: number
}

/** Settings of a block; each block types its own on top of these. */
export interface BlockParams {
  attr?: BlockBackground
  i18n?: Record<string, { i18nKey?: string; zh_cn?: string } | undefined>
  newID?: string
  [field: string]: unknown
}

/** One block of a page layout, as administrators put it there. */
export interface BlockConfig {
  /** The registered name: the block's folder. */
  name: string
  extraParam: BlockParams
  configName?: string
  /** Height in the designer, px: room kept until the block draws. */
  h?: number
  newID?: string
  key?: string
  /** 2: the app. */
  client?: number
  /** Missing on entries of the older format. */
  compAttr?: Record<string, unknown>
  secondCode?: string
  oldName?: string
}

/** A page layout. Each entry has one key, the cells that the block covers ("3x5-0x3": rows 3 to 5, columns 0 to 3). */
export interface CubeLayout {
  renderList: Record<string, BlockConfig>[]
}

/** What a home widget reads; in the app `compAttr` is the same record as `extraParam`. */
export interface CompData<Params extends BlockParams = BlockParams> {
  extraParam: Params
  compAttr: Params
  options: Omit<BlockConfig, 'extraParam'>
  /** Given by the designer only: registered name, key of the placed widget, 1 computer or 2 phone. */
  name?: string
  key?: string
  client?: number
}

/** What every block is given. The host's actions for its name come beside these and never replace one. */
export interface BlockProps<Params extends BlockParams = BlockParams> {
  /** Blocks read this one, widgets `compData`. */
  params: Params
  options: Omit<BlockConfig, 'extraParam'>
  compData: CompData<Params>
  viewRule?: unknown
  /** Drawn in the designer: nothing opens. */
  preview: boolean
  userInfoDetail?: Record<string, unknown>
}

/** What a host page does for its blocks in its own way, by block name. */
export type BlockActions = Record<string, Record<string, unknown> | undefined>

/** An application of a page: its key says what it opens. */
export interface ApplicationEntry {
  key: string
  name?: string
  i18nKey?: string
  /** Who may open it: "teacher", "director", "lecturer" or "expert". */
  role?: string[]
  [field: string]: unknown
}

/** A task that the student's task block hands to `toLink`. */
export interface StudentTaskItem {
  businessType: number
  businessId: string
  name: string
  url?: string
  /** Kind 9: the class activity behind the assessment. */
  classActivity?: {
    id: string
    businessId: string
    ownerId: string
    finishStatus?: number
    classInfo?: { status?: number }
    startTime?: number
    endTime?: number
  }
}

declare module '@/common/dispatch' {
  interface Actions {
    /** Opens an application that administrators offer on a page, for those who may use it. */
    toLink: (entry: ApplicationEntry) => Promise<void>
    /** Opens what a task names, or tells the member why not. */
    openTask: (task: StudentTaskItem) => Promise<void>

    /** What experts do with their own posts and answers in the community. A truthy answer: done. */
    deleteSomeOneMessageQuestion: (post: { id: string }) => Promise<unknown>
    deleteSomeOneMessageDiscuss: (answer: { id: string }) => Promise<unknown>
    askCloseSomeOneMessageDatas: (post: { id: string }) => Promise<unknown>
    askActionSomeOneMessageDatas: (post: { id: string }) => Promise<unknown>
    /** `objectType`: 4 a question, 3 an article, 5 a share, 1 an answer. The like's own id ends it. */
    setPraise: (like: { objectId: string; objectType: number }) => Promise<{ id: string }>
    deletePraise: (like: { id: string }) => Promise<unknown>
  }
}

declare module '@/common/bus' {
  interface BusEvents {
    /** A block wants its page's search to look for something else: names of the search's tabs by their keys. None does yet. */
    'branch-list-search': [titles: Record<string, string>]
  }
}
