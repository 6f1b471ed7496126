import { inject, provide, type ComputedRef, type InjectionKey } from 'vue'
import type { AnswerRecord, ExamQuestion, PaperMode } from '../exam.types'

interface PaperContext {
  mode: ComputedRef<PaperMode>
  /** Takes over an answer, a flag or a marker's score, and writes it down. */
  save: (question: ExamQuestion, change: Partial<AnswerRecord>) => void
}
const KEY: InjectionKey<PaperContext> = Symbol('paper')

export const providePaper = (context: PaperContext): void => provide(KEY, context)
export const usePaper = (): PaperContext => inject(KEY)!
