import type { ListPage } from '@/common/format/paging'
import { ifEnablePagePc } from '../base/desktopHost'
import { asks } from './asks.api'

/** A point of the company's position map (type 1) or a position below it (2). */
export interface PositionChannelNode {
  id: string
  parentId?: string | null
  name: string
  type?: number
  icon?: string
  sequence?: number
}

/** Only what is in use. */
const status = 1
function positions(isGuest?: () => boolean) {
  const channel = <T = PositionChannelNode[]>(path: string, guestPath?: string) =>
    asks<T>(`human/position/channel/${path}`, guestPath && `human/position/channel/${guestPath}`, isGuest)
  const treeData = channel('find-tree', 'find-tree-guest')
  const byDepth = channel('find-much-depth', 'find-much-depth-guest')
  return {
    getTreeDataById: (params?: object) => treeData({ ...params, status }),
    /** Ids from the first point down to the member's own position. */
    getPositionPath: channel<string[]>('find-by-position'),
    getTreeChannel: channel<ListPage<PositionChannelNode>>('page'),
    getPositionDataById: channel('find-all-position', 'find-all-position-guest'),
    getPositionList: asks<PositionChannelNode[]>('human/position/select-position'),
    getPositionByDepth: (parentId: string, depth: number) => byDepth({ parentId, depth, status }),
  }
}
const own = positions()
export const { getTreeDataById, getPositionPath } = own

// The service offers these, too; no page asks for them yet.

export const { getTreeChannel, getPositionDataById, getPositionList, getPositionByDepth } = own

/** All of them for the site for computers, which has guests of its own. */
export const desktopPositions = positions(ifEnablePagePc)
