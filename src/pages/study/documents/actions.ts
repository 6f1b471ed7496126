/*
 * Ties the document action to its module, which is imported when the loader is called.
 */
import type { ServedActions } from '@/common/dispatch'

export default { getDocUrl: () => import('./documents.api') } satisfies ServedActions
