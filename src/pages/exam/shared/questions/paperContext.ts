import { inject, provide, type ComputedRef, type InjectionKey, type Ref } from 'vue'
import type { AnswerRecord, ExamQuestion, PaperMode } from '../exam.types'

interface PaperContext {
  mode: ComputedRef<PaperMode>
  /** Takes over an answer, a flag or a marker's score, and writes it down. */
  save: (question: ExamQuestion, change: Partial<AnswerRecord>) => void
  /** Pictures on their way to the server; the paper waits for them. */
  uploads?: Ref<number>
}
const KEY: InjectionKey<PaperContext> = Symbol('paper')

export const providePaper = (context: PaperContext): void => provide(KEY, context)
export const usePaper = (): PaperContext => inject(KEY)!
