/*
 * Maps the home page's lottery action to its lazily imported module.
 */
import type { ServedActions } from '@/common/dispatch'

export default { homeGetLottery: () => import('./lottery.actions') } satisfies ServedActions
