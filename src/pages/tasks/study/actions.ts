/*
 * Loads the code that opens tasks when the action is first needed.
 */
import type { ServedActions } from '@/common/dispatch'

export default { openTask: () => import('./centreTask') } satisfies ServedActions
