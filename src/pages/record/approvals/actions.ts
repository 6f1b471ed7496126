/*
 * Serves ifExistTask through an import function, so the approvals module loads on demand.
 */
import type { ServedActions } from '@/common/dispatch'

export default { ifExistTask: () => import('./approvals.api') } satisfies ServedActions
