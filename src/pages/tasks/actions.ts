/*
 * Ties action names to lazily loaded modules; the three counting ones share one.
 */
import type { ServedActions } from '@/common/dispatch'

const counts = () => import('@/common/api/home.api')

export default {
  getStudyTaskCount: counts,
  getTodoTaskCount: counts,
  getStudyBilling: counts,
  getPaasTemplate: () => import('./shared/workflow.api'),
} satisfies ServedActions
