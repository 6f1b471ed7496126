/*
 * Serves `logout` to dispatch by importing the session module when called.
 */
import type { ServedActions } from '@/common/dispatch'

export default { logout: () => import('./session') } satisfies ServedActions
