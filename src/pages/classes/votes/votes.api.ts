import { servicePath } from '@/common/api/paths'
import type { ListPage } from '@/common/format/paging'
import { http } from '@/common/request/http'
import { sendOnce } from '@/common/request/sendOnce.api'

export interface VoteOption {
  name: string
  value: string
  selectCount?: number
  selectPercent?: number
  /** In the form: markup that was written elsewhere, and the words that stand for it. */
  written?: { markup: string; words: string }
}
/** 1 one choice, 2 several; `maxChoice` 0: any number. */
export interface VoteQuestion {
  id?: string
  type: number
  content: string
  maxChoice: number
  questionAttrs: VoteOption[]
}
/** Its questions stand in the first dimension. */
export interface VoteRecord {
  id?: string
  classId?: string
  name: string
  endTime: number
  dimensions: { questions: VoteQuestion[] }[]
  isVoted?: boolean
}
export interface ClassVote {
  id: string
  name: string
  status: number
  statusName: string
  publishMember?: { fullName: string }
  joinNumber: number
  endTime?: number
  /** 1: this member may delete it. */ ismove?: number
}

const path = (way: string) => servicePath(`training/vote/${way}`)
export const getClassVotes = (params: {
  page: number
  pageSize: number
  classId: string
}): Promise<ListPage<ClassVote>> => http.get(path('list'), { params })
export const getVoteDetail = (id: string): Promise<VoteRecord> => http.get(path('detail'), { params: { id } })
export const getsummaryDetail = (params: { researchQuestionaryId: string }): Promise<VoteRecord> =>
  http.get(path('summary'), { params })
const send = (way: string, vote: VoteRecord & { id?: string }, from?: object): Promise<void> =>
  sendOnce(path(way), { ...vote, dimensions: JSON.stringify(vote.dimensions) }, undefined, from)
/** `from`: the form that it is written in. Changed after a lost answer and sent again, it is still the same vote. */
export const createVote = (vote: VoteRecord, from: object): Promise<void> => send('create', vote, from)
export const updateVote = ({ id, options }: { id: string; options: VoteRecord }): Promise<void> =>
  send('update', { ...options, id })
export const deleteClassVote = (id: string): Promise<void> => http.post(path('delete'), { id })
export const submitVote = (answer: { id: string; answers: string }): Promise<void> => http.post(path('submit'), answer)
