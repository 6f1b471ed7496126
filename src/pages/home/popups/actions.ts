import type { ServedActions } from '@/common/dispatch'

export default {
  initPopup: () => import('./queue'),
  // Until the community has pages of its own.
  getTopicListSync: () => import('./firstSignIn.api'),
  setTopicFollow: () => import('./firstSignIn.api'),
} satisfies ServedActions
