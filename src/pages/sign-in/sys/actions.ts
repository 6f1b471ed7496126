/*
 * Maps action names to modules that load on demand; two actions share account.
 */
import type { ServedActions } from '@/common/dispatch'

const account = () => import('./account')

export default {
  pcLogin: () => import('./pcLogin/pcLogin'),
  waitForRoom: () => import('./errors/waitForRoom'),
  getLoginRecord: account,
  getPswUpdateWindow: account,
} satisfies ServedActions
