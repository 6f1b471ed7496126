/*
 * Maps the action `getCoachInfo` to a lazy import of the module exporting it.
 */
import type { ServedActions } from '@/common/dispatch'

export default { getCoachInfo: () => import('./coach.api') } satisfies ServedActions
