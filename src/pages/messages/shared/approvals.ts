import { dispatch } from '@/common/dispatch'
import { askHere } from '@/common/navigation/stillHere'
import { root } from '@/common/root'

/** Whether an approval still waits for this member. */
export const isApprovalOpen = (processinessId: string): Promise<boolean> =>
  askHere(() => dispatch('ifExistTask', { processinessId, userId: root.global.currentUser?.id ?? '' }))
