import type { ServedActions } from '@/common/dispatch'

/** What other areas call loads without the assistant's own pages. */
const marks = () => import('./aiMarks')

export default {
  showAiEnter: () => import('./aiEnter'),
  openChatView: () => import('./openChatView'),
  getAiMarker: marks,
  clearAiMarker: marks,
  getAIAppsValid: () => import('./aiMarks.api'),
} satisfies ServedActions
