/*
 * Ties the action `pcLogin` to a module loaded on demand.
 */
import type { ServedActions } from '@/common/dispatch'

export default { pcLogin: () => import('./pcLogin/pcLogin') } satisfies ServedActions
