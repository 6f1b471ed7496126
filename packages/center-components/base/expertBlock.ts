import type { BlockParams } from '@/contracts/engine'

/** Settings that the blocks of the expert centre share; each shows only the counters that are on. */
export interface ExpertBlockSettings extends BlockParams {
  pageSize?: number
  style?: string | number
  label?: string
}
export interface TopicSettings extends ExpertBlockSettings {
  followCount?: boolean
  expertCount?: boolean
  contentCount?: boolean
}
export interface PeopleSettings extends ExpertBlockSettings {
  discussCount?: boolean
  contentCount?: boolean
  subscribeDay?: boolean
}
