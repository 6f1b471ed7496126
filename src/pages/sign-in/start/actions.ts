/*
 * Offers sysSaveStartImg to the dispatcher; its module loads on demand.
 */
import type { ServedActions } from '@/common/dispatch'

export default { sysSaveStartImg: () => import('./startImage') } satisfies ServedActions
