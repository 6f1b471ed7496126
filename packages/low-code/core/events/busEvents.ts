import type { PageAction } from '@/contracts/lowCode'
import type { LowCodePage } from '../page'

export interface ItemOperator {
  page: LowCodePage
  /** Of the list, and of the item that the list itself stands in. */
  listUid: string
  fatherIndex?: number
  index: number
  targetUid: string
  /** What the component shows from now on. */
  state: string
}

/** A workflow asks who approves its steps. */
export interface ApprovalRequest {
  list: { name: string; [field: string]: unknown }[]
  /** Gets the same records, each with the people in `select`. */
  callback: (list: { name: string; select: { id: string; fullName: string }[] }[]) => void
}

declare module '@/common/bus' {
  interface BusEvents {
    /** A page has asked a service, and has its answer or none. */
    interfaceSuccess: [answer: unknown]
    interfaceError: [failure: unknown]
    /** What a tap on a page has sent was taken. Of a script nobody knows what it was. */
    tapSent: [page: LowCodePage, byScript: boolean]
    /** What the member has sent from a page is stored only now that they have gone back from it. */
    overBehind: []
    /** An action changes one component in one item of a list. */
    itemCompOperatorChange: [change: ItemOperator]
    'open-approval-modal': [request: ApprovalRequest]
    openImportModal: [page: LowCodePage, settings: { configData: PageAction['params'] }]
    openTaskListModal: [page: LowCodePage, settings: PageAction['params']]
    /** The member leaves a low-code page. */
    paasrendDeactivated: []
  }
}
