/*
 * Serves componentsSubmitTipoffUrl through a dynamic import, which loads its module when the
 * action is asked for.
 */
import type { ServedActions } from '@/common/dispatch'
import type {} from '@/contracts/tipoff'

export default { componentsSubmitTipoffUrl: () => import('./tipoff.api') } satisfies ServedActions
