/*
 * Serves the action `dashTemplate`; its module is imported only when asked for.
 */
import type { ServedActions } from '@/common/dispatch'

export default { dashTemplate: () => import('./loadBoard') } satisfies ServedActions
