import type { DetailBrowse, FooterItem } from '@/common/stores/home/home.store'
import type { HomeItem } from '@/common/stores/system/system.store'

/** What the server keeps of a home, with everything that stands around its tabs. */
export interface HomeRecord {
  id: string
  organizationId: string
  name?: string
  /** 0 an organisation's home, 1 and 2 a branch's. */
  type?: number
  /** The footer. */
  homeBottomNav?: FooterItem[]
  /** The homes between which the member may change. */
  homeTopNavs?: { homeConfig: HomeItem[]; businessConfig: HomeItem[] }
  homeOrgNavConfig?: Record<string, unknown>
  /** What guests may open: kinds of details, and pages by key, id or piece of the address. */
  enableDetailBrowse?: DetailBrowse
  enableListPage?: string[]
}

/** Counts on the footer. */
export interface MsgCount {
  todoTaskCount: number
  studyTaskCount: number
}
