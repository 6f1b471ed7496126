/*
 * Maps the action's name to a function that imports its module when called.
 */
import type { ServedActions } from '@/common/dispatch'

export default { shareAcountsHotApi: () => import('./switches') } satisfies ServedActions
