import type { ServedActions } from '@/common/dispatch'
import type {} from '@/contracts/rating'

export default {
  componentsScore: () => import('./score.api'),
  componentsScoreSubmit: () => import('./score.api'),
  componentsScoreSubmitMatch: () => import('./score.api'),
} satisfies ServedActions
