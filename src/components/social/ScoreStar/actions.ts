import type { ServedActions } from '@/common/dispatch'
import type {} from '@/contracts/rating'

export default {
  componentsScore: () => import('./score.actions'),
  componentsScoreSubmit: () => import('./score.actions'),
  componentsScoreSubmitMatch: () => import('./score.actions'),
} satisfies ServedActions
