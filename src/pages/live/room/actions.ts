/*
 * Maps three actions to one module that is imported on demand.
 */
import type { ServedActions } from '@/common/dispatch'

const live = () => import('./live.actions')

export default { goGenseeInspect: live, validateLecturer: live, submitScore: live } satisfies ServedActions
