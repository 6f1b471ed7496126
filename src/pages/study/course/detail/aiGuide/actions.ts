/*
 * Ties three coach actions to one loader, so the coach's code is imported on demand.
 */
import type { ServedActions } from '@/common/dispatch'

const coach = () => import('./coach.api')

export default {
  getCoachProjectIdApi: coach,
  getCoachMapList: coach,
  getCoachProjectGuidance: coach,
} satisfies ServedActions
