import { isRefused } from '@/common/request/failure'
import { detailOf, type PracticeDetail } from '../kit/detail'
import { entriesOf } from '../review/entries'
import { getReview, getTaskDetail, getTaskRecordId } from '../sparring.api'
import type { SparringAnswerRecord, SparringDialogueEntry } from '../sparring.types'
import { forgetRun, keepRun, readRun, type KeptRun } from './keptRun'

export interface OpenedRun {
  detail: PracticeDetail
  run: KeptRun
  /** What was said before the attempt was broken off. */
  past: SparringDialogueEntry[]
}

export const splitSeq = (seq: string | undefined): string[] => (seq ?? '').split(',').filter(Boolean)

/** None: the service no longer knows the attempt. */
async function answersOf(recordId: string): Promise<SparringAnswerRecord[] | undefined> {
  try {
    return (await getReview(recordId)) ?? []
  } catch (failure) {
    if (isRefused(failure)) return undefined
    throw failure
  }
}

/** Takes up the attempt that was broken off, or begins one. */
export async function openRun(taskId: string): Promise<OpenedRun> {
  const detail = detailOf(taskId, await getTaskDetail(taskId))
  const kept = await readRun(taskId)
  const answers = kept && (await answersOf(kept.recordId))
  if (kept && answers) return { detail, run: kept, past: entriesOf(answers, detail) }
  if (kept) forgetRun(taskId)
  const { id, questionSeq } = await getTaskRecordId({ taskId })
  const run = { recordId: id, questionIndexList: splitSeq(questionSeq), questionIndex: 0, answerTime: 0 }
  // Whoever has gone back while it was being opened has used it up all the same: the next start takes it.
  keepRun(taskId, run)
  return { detail, run, past: [] }
}
