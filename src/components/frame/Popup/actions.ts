/*
 * Serves `showBox` through a function that imports its code only when called.
 */
import type { ServedActions } from '@/common/dispatch'
import type {} from '@/common/feedback/box'

export default { showBox: () => import('./showBox') } satisfies ServedActions
