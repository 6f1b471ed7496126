/*
 * Ties the sharing actions to modules that are imported when an entry is called; the counters
 * share one.
 */
import type { ServedActions } from '@/common/dispatch'

const counters = () => import('./sharing.api')

export default {
  componentsShareCount: counters,
  componentsResearchShareCount: counters,
  doShareAskCount: counters,
  wechatConfig: () => import('./shareMenus'),
  packageShareInfo: () => import('./nativeShare'),
} satisfies ServedActions
