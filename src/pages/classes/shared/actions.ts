/*
 * Serves five actions from one module, which is fetched with the first of them.
 */
import type { ServedActions } from '@/common/dispatch'

const classes = () => import('./openClass')

export default {
  before_goto_class: classes,
  qrSign: classes,
  qrReport: classes,
  getPaasTrainSwitch: classes,
  getPaasPageId: classes,
} satisfies ServedActions
