/*
 * Maps two action names to one lazy import of the module that exports both.
 */
import type { ServedActions } from '@/common/dispatch'

const outside = () => import('./outside')

export default { gotoEexternalActivity: outside, getExternalActivityIds: outside } satisfies ServedActions
