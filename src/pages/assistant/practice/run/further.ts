import { isRefused } from '@/common/request/failure'
import { getQuestionProbeNext } from '../sparring.api'
import { FREE, GENERATION_STATUS, type SparringTaskInfo } from '../sparring.types'
import { splitSeq } from './openRun'

const { GENNING, SUCCESS } = GENERATION_STATUS
const TRIES = 3
/** Milliseconds: the service first has to read the dialogue. */
const FIRST = 2500
const BETWEEN = 10_000
const wait = (ms: number) => new Promise((resolve) => setTimeout(resolve, ms))

export const mayGoOn = ({ taskType, enableNext }: Pick<SparringTaskInfo, 'taskType' | 'enableNext'>): boolean =>
  taskType === FREE && Boolean(enableNext)

/** Questions that the dialogue itself has brought up; none when there are none, or none in time. */
export async function findFurther(id: string, asked: readonly string[], isOver: () => boolean): Promise<string[]> {
  await wait(FIRST)
  for (let n = 0; n < TRIES && !isOver(); n++) {
    try {
      const { code, questionSeq } = (await getQuestionProbeNext({ id, seq: asked.join() })) ?? {}
      const further = splitSeq(questionSeq)
      const state = Number(code)
      if (state !== GENNING && state !== SUCCESS) return []
      if (further.length || state === SUCCESS) return further
    } catch (failure) {
      // Of a service that is full, or in trouble, the next try may hear more.
      console.warn('further questions', failure)
      if (isRefused(failure)) return []
    }
    await wait(BETWEEN)
  }
  return []
}
