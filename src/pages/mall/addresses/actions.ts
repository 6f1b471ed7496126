/*
 * Maps the address actions to one module, imported when a loader is called.
 */
import type { ServedActions } from '@/common/dispatch'

export default {
  getAddressList: () => import('./addresses.actions'),
  setDefaultAddress: () => import('./addresses.actions'),
  deleteAddress: () => import('./addresses.actions'),
} satisfies ServedActions
