/*
 * Serves `getFileViewer`, whose module is loaded when the action is first needed.
 */
import type { ServedActions } from '@/common/dispatch'

export default { getFileViewer: () => import('./getFileViewer') } satisfies ServedActions
