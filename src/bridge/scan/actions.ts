/*
 * Serves `scanQRCode` from a module that is imported when the entry is called.
 */
import type { ServedActions } from '@/common/dispatch'

export default { scanQRCode: () => import('./scanQRCode') } satisfies ServedActions
