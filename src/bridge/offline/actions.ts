/*
 * Serves the offline actions by name, importing each module only when needed.
 */
import type { ServedActions } from '@/common/dispatch'

export default {
  createTables: () => import('./database'),
  uploadOfflineInfo: () => import('./upload'),
} satisfies ServedActions
