/** One store of the company's file cloud. */
export interface FileStorageConfig {
  storageType: number
  viewUrl?: string
  /** Through the content network: open files, and files that ask for a right. */
  cdnViewUrl?: string
  cdnSecretUrl?: string
}

interface FileCloudGroup {
  companyId?: string
  configs?: Record<string, FileStorageConfig | undefined>
}

/** Between a sub-form and the page that shows one of its rows. */
export interface SubFormHook {
  fieldValueToPageData?: () => void
  viewType?: string
  changeSubPageCompEditType?: (components: unknown[], viewType: string) => void
}

/**
 * Functions of single components, by "<page id>-<store namespace>-<component uid>"; a component empties its entries when it
 * goes. `from`: the item that the wish comes from.
 */
type ComponentHooks<Argument extends string> = Record<
  string,
  ((what: Argument, from?: unknown) => void) | null | undefined
>

export type * from './lowCodePage'

/** The global of the page renderer (`window.mrlPaaS`), over which its parts, opened pages and the app reach one another. */
export interface MrlPaaS {
  /** Where files of low-code records are viewed. */
  fileCloudConfig?: { current?: FileCloudGroup; standard?: FileCloudGroup; saas?: FileCloudGroup }
  setting?: { resourceConfigs?: { id: string; viewUrl?: string; cdnViewUrl?: string }[] }
  showLoading?: () => void
  hideLoading?: () => void
  /** Runs an event that a page has named itself. */
  excutePageCustomEvent?: (event: { pageId: string; eventType: string }) => Promise<void>
  /** Runs a function of the workflow form in front; the page's id tells several forms apart. */
  executeProcessFunc?: (id: string, pageId?: string) => Promise<void>

  resetTable?: ComponentHooks<'refresh' | 'refreshAll'>
  toggleList?: ComponentHooks<'checkAll' | 'cancelCheckAll'>
  switchCompMode?: ComponentHooks<'switchToCheckMode' | 'switchToNoCheckMode'>
  resetTree?: ComponentHooks<'refreshTree' | 'refreshAllTree'>

  /** Of pages in a dialog, by their ids: closes it, or hands values to the page below. */
  closeDrawers?: Record<string, ((done?: () => void) => void) | undefined>
  doReturnParamsMap?: Record<string, ((...values: unknown[]) => unknown) | undefined>
  /** By the sub-form's uid. */
  subFormEventMap?: Record<string, SubFormHook | null | undefined>
  [field: string]: unknown
}

/** One of the company's low-code page templates. */
export interface PaasTemplate {
  id: string
  label: string
  /** JSON text. */
  extra_param?: string
  /** 0 computer, 1 phone. */
  client: 0 | 1
}

declare module '@/common/dispatch' {
  interface Actions {
    getPaasTemplate: () => Promise<PaasTemplate[]>
  }
}

declare global {
  interface Window {
    mrlPaaS?: MrlPaaS
  }
}
