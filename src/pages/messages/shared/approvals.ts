import { dispatch } from '@/common/dispatch'
import { masked } from '@/common/feedback/masked'
import { root } from '@/common/root'

/** Whether an approval still waits for this member. */
export const isApprovalOpen = (processinessId: string): Promise<boolean> =>
  masked(() => dispatch('ifExistTask', { processinessId, userId: root.global.currentUser?.id ?? '' }))
