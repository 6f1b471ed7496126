/*
 * Maps the action `getJFPower` to the module that serves it, imported on demand.
 */
import type { ServedActions } from '@/common/dispatch'

export default { getJFPower: () => import('../shared/posts.api') } satisfies ServedActions
