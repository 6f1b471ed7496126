/*
 * Serves the loadNoticeList action, importing notices.api only once the loader is called.
 */
import type { ServedActions } from '@/common/dispatch'

export default { loadNoticeList: () => import('./notices.api') } satisfies ServedActions
