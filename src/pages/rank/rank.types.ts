import type { ErrorBody } from '@/common/request/http.types'

/** A member, or a piece of knowledge, with what it is ranked by. */
export interface RankEntry {
  id: string
  name: string
  headPortraitPath?: string
  organizationName?: string
  dataTotal: number
}

export type RankAnswer = { items: RankEntry[]; recordCount: number } | (ErrorBody & { items?: undefined })
