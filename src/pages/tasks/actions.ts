import type { ServedActions } from '@/common/dispatch'

const counts = () => import('@/common/api/home.api')

export default {
  getStudyTaskCount: counts,
  getTodoTaskCount: counts,
  getStudyBilling: counts,
  openTask: () => import('./study/centreTask'),
  getPaasTemplate: () => import('./shared/workflow.api'),
} satisfies ServedActions
