import { REPLY, type CommunityFeedItem, type CommunityQuestion, type PostType } from '../posts.types'
import { isOwn } from './isOwn'

/** What lists answer: entries that may tell by themselves who looks after them, or the posts alone. */
export type FeedRow = CommunityFeedItem & Partial<Pick<CommunityQuestion, 'type' | 'isManager'>>

/** What the page of an expert lists: less than a feed does, and under other names. */
export interface ExpertPageEntry {
  id: string
  title: string
  text?: string
  img?: string
  type?: PostType
  /** Of a reply: the post that it belongs to. */
  question?: Pick<CommunityQuestion, 'id' | 'type'> | null
  status?: 0 | 1
  praiseId?: string | null
  praiseNum?: number
}
const isFromExpert = (row: object): row is ExpertPageEntry =>
  !('businessType' in row || 'auditStatus' in row) && ('text' in row || 'praiseNum' in row)

function asFeedRow({ id, title, text, img, type, question, status, praiseId, praiseNum = 0 }: ExpertPageEntry) {
  const praise = { id: praiseId ?? null }
  // Nothing else than what was let through is listed there.
  const said = { id, img, status, praise, praiseNum, contentTxt: text, contentText: text, auditStatus: 1 }
  const entry = { businessId: id, questionId: question?.id ?? id, praise }
  return question
    ? { ...entry, businessType: REPLY, discuss: said, question: { title, ...question } }
    : { ...entry, businessType: type, question: { ...said, title, type } }
}

/** Whoever shows an entry finds its post in it, and there whose it is: not every list says so at that place. */
export function completeEntry(row: FeedRow): void {
  if (isFromExpert(row)) Object.assign(row, asFeedRow(row))
  const { id, type, question } = row
  if (!question) Object.assign(row, { businessId: id, businessType: type, questionId: id, question: { ...row } })
  const said = row.discuss ?? row.question
  said.isCreator ??= isOwn(row)
  row.question.isManager ??= Boolean(row.isManager)
}
