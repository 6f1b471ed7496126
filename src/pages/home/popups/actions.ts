/*
 * Imports the popup queue only once initPopup is asked for.
 */
import type { ServedActions } from '@/common/dispatch'

export default {
  initPopup: () => import('./queue'),
} satisfies ServedActions
