/*
 * Maps getProfileMain to a dynamic import, so its module loads on demand.
 */
import type { ServedActions } from '@/common/dispatch'

export default { getProfileMain: () => import('./profileMain') } satisfies ServedActions
