import { onScopeDispose } from 'vue'
import { useAnswer } from '@/common/answer/useAnswer'
import { now } from '@/common/clock'
import { openPage } from '@/common/navigation/navigation'
import { useLeft } from '@/common/navigation/useLeft'
import { codeOf } from '@/common/request/failure'
import { getReplays, getRoom } from '../shared/live.api'
import { ENDED, NOT_STARTED, OLDER_KIND, type ServiceName } from '../shared/live.types'
import { ROUTES } from '../shared/service'
import { ELSEWHERE } from './live.actions'

/** The start is there, but the host isn't yet; or the line was gone just then. */
const WAIT = 15_000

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

  const { face, data, load } = useAnswer(async () => {
    try {
      const live = await getRoom(service, id, from)
      if (isOver()) live.status = ENDED
      if (live.liveType === OLDER_KIND && service === 'vhall') await moveTo('gensee')
      const replays = live.status === ENDED && Number(live.isRecord) === 1 ? (await getReplays(service, id)).items : []
      return { live, replays }
    } catch (failure) {
      if (codeOf(failure) === ELSEWHERE && service === 'gensee') await moveTo('vhall')
      throw failure
    }
  })

  let again: ReturnType<typeof setTimeout> | undefined
  /** Asks until the live has begun. */
  async function awaitStart(): Promise<void> {
    clearTimeout(again)
    await load()
    const { status, startTime = 0 } = data.value?.live ?? {}
    if (!isLeft() && status === NOT_STARTED && startTime <= now()) again = setTimeout(() => void awaitStart(), WAIT)
  }
  onScopeDispose(() => clearTimeout(again))
  return { face, data, load, awaitStart }
}
