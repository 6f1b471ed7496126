/*
 * Maps action names to one lazy import, shared by all four.
 */
import type { ServedActions } from '@/common/dispatch'

const exam = () => import('./exam.actions')

export default {
  before_exam: exam,
  getExamInfo: exam,
  getShownAttempts: exam,
  sendWaitingHandIns: exam,
} satisfies ServedActions
