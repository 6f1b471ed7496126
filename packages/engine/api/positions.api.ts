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

const channel = <T = PositionChannelNode[]>(path: string, guestPath?: string) =>
  asks<T>(`human/position/channel/${path}`, guestPath && `human/position/channel/${guestPath}`)
const treeData = channel('find-tree', 'find-tree-guest')
const byDepth = channel('find-much-depth', 'find-much-depth-guest')
/** Only what is in use. */
const status = 1
export const getTreeDataById = (params?: object): Promise<PositionChannelNode[]> => treeData({ ...params, status })
/** Ids from the first point down to the member's own position. */
export const getPositionPath = channel<string[]>('find-by-position')

// The service offers these, too; no page asks for them yet.

export const getTreeChannel = channel<{ items: PositionChannelNode[]; recordCount: number }>('page')

export const getPositionDataById = channel('find-all-position', 'find-all-position-guest')

export const getPositionList = asks<PositionChannelNode[]>('human/position/select-position')

export const getPositionByDepth = (parentId: string, depth: number): Promise<PositionChannelNode[]> =>
  byDepth({ parentId, depth, status })
