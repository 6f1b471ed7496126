import { makeHandOver } from '@/components/study/handOver'
import type { ExamInfo } from '@/contracts/exam'

/** A link to a paper leads to the exam's own page, which needn't ask for it again. */
export const foundExam = makeHandOver<ExamInfo>()
