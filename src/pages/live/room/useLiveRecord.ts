import { useIntervalFn } from '@vueuse/core'
import { useAnswer } from '@/common/answer/useAnswer'
import { now } from '@/common/clock'
import { openPage } from '@/common/navigation/navigation'
import { useLeft } from '@/common/navigation/useLeft'
import { codeOf } from '@/common/request/failure'
import { root } from '@/common/root'
import { getReplays, getRoom } from '../shared/live.api'
import { ENDED, NOT_STARTED, OLDER_KIND, type ServiceName } from '../shared/live.types'
import { ROUTES } from '../shared/service'
import { ELSEWHERE } from './live.actions'

/** Hosts begin a little early or late: whoever waits is let in soon after. */
const WAIT = 15_000
const EARLY = 5 * 60_000

/** What a live is, and its replays. One that stands on the other service opens there. `isOver`: its service says so, and the platform may hear of it later. */
export function useLiveRecord(
  service: ServiceName,
  id: string,
  from: Record<string, string | undefined>,
  isOver: () => boolean,
) {
  const isLeft = useLeft()
  // Whoever has gone on meanwhile stays there.
  const moveTo = async (other: ServiceName) =>
    isLeft() ? undefined : openPage({ name: ROUTES[other], params: { id }, query: from }, { replace: true })

  const { face, data, isLoading, load } = useAnswer(async () => {
    try {
      const live = await getRoom(service, id, from)
      if (isOver()) live.status = ENDED
      if (live.liveType === OLDER_KIND && service === 'vhall') await moveTo('gensee')
      const recorded = live.status === ENDED && Number(live.isRecord) === 1 ? await getReplays(service, id) : undefined
      // Those that were deleted may leave nothing at all.
      return { live, replays: recorded?.items ?? [] }
    } catch (failure) {
      if (codeOf(failure) === ELSEWHERE && service === 'gensee') await moveTo('vhall')
      throw failure
    }
  })

  useIntervalFn(() => {
    const { status, startTime = 0 } = data.value?.live ?? {}
    const isNear = status === NOT_STARTED && startTime <= now() + EARLY
    if (isNear && root.isConnectNetwork && !isLoading.value && !isLeft()) void load()
  }, WAIT)
  return { face, data, load }
}
