import { dispatch } from '@/common/dispatch'
import { quietly } from '@/common/quietly'
import { root } from '@/common/root'

/**
 * Has the service told what was studied without a network. That goes under a log of its own, one commit at a time, and
 * stays on the phone until it is accepted: a log's largest total would swallow whatever is studied now.
 * Resolves with the length of the medium as it was known then.
 */
export async function tellOfflineStudy(sectionId: string): Promise<number> {
  const record = await dispatch('selectOffcsInfo', { id: sectionId }, root.global.currentUser?.id ?? '')
  if (!record?.studyTime) return 0
  quietly('offline study', dispatch('uploadOfflineInfo'))
  return Number(record.resourceTotalTime) || 0
}
