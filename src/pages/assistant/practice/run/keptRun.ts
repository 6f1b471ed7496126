import { createStore, del, get, set } from 'idb-keyval'
import { memberId } from '@/common/identity/memberId'
import { quietly } from '@/common/quietly'
import type { Recording } from '../footer/useRecording'

/** An attempt that isn't over: phones end apps whenever they like. */
export interface KeptRun {
  recordId: string
  questionIndexList: string[]
  /** The question that stands open, and when it was asked: its time runs on. */
  questionIndex: number
  answerTime: number
  /** Finished, but not yet with the service. */
  unsent?: Recording & { questionId: string }
}

const open = () => createStore('spoken-practice', 'runs')
let store: ReturnType<typeof open> | undefined
/** Under the member's own name. */
const keyOf = (taskId: string) => `${memberId()} ${taskId}`

export async function readRun(taskId: string): Promise<KeptRun | undefined> {
  try {
    return await get<KeptRun>(keyOf(taskId), (store ??= open()))
  } catch (failure) {
    console.warn('kept practice', failure)
    return undefined
  }
}
export const keepRun = (taskId: string, run: KeptRun): void =>
  quietly('keep practice', () => set(keyOf(taskId), run, (store ??= open())))
export const forgetRun = (taskId: string): void =>
  quietly('forget practice', () => del(keyOf(taskId), (store ??= open())))
