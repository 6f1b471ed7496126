/*
 * Opens a live's room on the service that holds it, tells whether the member lectures there and
 * sends in scores. Opening and the lecturer check share findService, while a score goes by
 * `isLive` alone.
 */
import type { Actions } from '@/common/dispatch'
import { openPage } from '@/common/navigation/navigation'
import { askHere } from '@/common/navigation/stillHere'
import { codeOf } from '@/common/request/failure'
import { getRoom, isLecturer, sendScore } from '../shared/live.api'
import type { ServiceName } from '../shared/live.types'
import { ROUTES, serviceOf } from '../shared/service'
import { useGenseeStore } from './gensee.store'

/** The room stands on the other service. */
export const ELSEWHERE = 40901

async function findService(id: string, newliveType?: number | string): Promise<ServiceName> {
  // A type that names its service saves the request.
  const known = serviceOf(newliveType)
  if (known) return known
  try {
    await getRoom('gensee', id)
    return 'gensee'
  } catch (failure) {
    // Only this code points to the other service; other failures go on to the caller, so a lost
    // connection isn't taken for an answer.
    if (codeOf(failure) === ELSEWHERE) return 'vhall'
    throw failure
  }
}

export const goGenseeInspect: Actions['goGenseeInspect'] = async (live) => {
  const { id, newliveType, isReplace, type, businessId, branchId, homeConfigId } = live
  // Before the first request: that one may be the one that is turned away.
  useGenseeStore().vhall.inspectPayload = { id, newliveType, isReplace, type, businessId, branchId, homeConfigId }
  const service = await askHere(() => findService(id, newliveType))
  // Drops just undefined and empty text; a 0 would stay in the address.
  const query = Object.fromEntries(
    Object.entries({ type, businessId, branchId, homeConfigId }).filter(
      ([, value]) => value !== undefined && value !== '',
    ),
  )
  await openPage({ name: ROUTES[service], params: { id }, query }, { replace: Boolean(isReplace) })
}

export const validateLecturer: Actions['validateLecturer'] = async ({ id, newliveType }) =>
  isLecturer(await findService(id, newliveType), id)

/**
 * Without a type the score is sent as type 1.
 */
export const submitScore: Actions['submitScore'] = ({ businessId, score, businessType = 1, isLive }) =>
  sendScore(isLive ? 'vhall' : 'gensee', { businessId, score, businessType })
