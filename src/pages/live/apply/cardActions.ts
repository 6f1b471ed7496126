import { LIVE_STATES } from '@/common/format/liveStates'
import { type Mark, TONES } from '@/common/format/marks'
import { ENDED, LIVE, NOT_STARTED } from '../shared/live.types'
import type { LiveManageItem } from './apply.types'

const IN_THE_MAKING = 0
export const WAITING = 4
const REFUSED = 5

/** What becomes of an application, and then how the live stands. */
export const STATES: Readonly<Record<number, Mark | undefined>> = {
  ...LIVE_STATES,
  [IN_THE_MAKING]: { text: 'mrl.live.apply.state.making', tone: TONES.waiting },
  [WAITING]: { text: 'mrl.105078', tone: TONES.waiting },
  [REFUSED]: { text: 'mrl.202405', tone: TONES.refused },
}

/** Made with the form of the phone's live service. */
export const BY_PHONE_FORM = 2

export type CardAction = 'start' | 'enter' | 'watch' | 'share' | 'edit' | 'end' | 'withdraw'

/** What the member can do with a live: whoever made it everything, helpers run it, lecturers go in. */
export function cardActions({
  actionType,
  meCreate,
  liveIsAssistant,
}: Pick<LiveManageItem, 'actionType' | 'meCreate' | 'liveIsAssistant'>): CardAction[] {
  const runs = meCreate || liveIsAssistant
  switch (actionType) {
    case NOT_STARTED:
      return [
        ...(runs ? (['start', 'share'] as const) : (['enter'] as const)),
        ...(meCreate ? (['edit', 'withdraw'] as const) : []),
      ]
    case LIVE:
      return ['enter', ...(runs ? (['share', 'end'] as const) : [])]
    case ENDED:
      return ['watch']
    default:
      return meCreate ? [...(actionType === IN_THE_MAKING ? [] : (['edit'] as const)), 'withdraw'] : []
  }
}
