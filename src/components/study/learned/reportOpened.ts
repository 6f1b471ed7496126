import { memberId } from '@/common/identity/memberId'
import { now } from '@/common/clock'
import { dispatch } from '@/common/dispatch'
import { isRefused } from '@/common/request/failure'
import { dropOpening, keepOpening, type Opening } from './keptOpening'
import { tellSoon } from './tellKept'

/** Tells that a link or a live room was opened. Rejects only when the service refuses: whatever gets lost is told again. */
export async function reportOpened(sectionId: string): Promise<void> {
  const opening: Opening = { sectionId, beginTime: now(), clientType: 0, finishStatus: 2, completedRate: 100 }
  const key = keepOpening(memberId(), opening)
  try {
    await dispatch('commitSubjectUrl', opening)
    dropOpening(key)
  } catch (failure) {
    if (!isRefused(failure)) return tellSoon()
    dropOpening(key)
    throw failure
  }
}
