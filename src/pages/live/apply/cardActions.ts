import { ENDED, LIVE, NOT_STARTED } from '../shared/live.types'
import type { LiveManageItem } from './apply.types'

export const IN_THE_MAKING = 0
export const WAITING = 4
export const REFUSED = 5

export const STATUS_TEXTS: Record<number, string> = {
  [IN_THE_MAKING]: 'mrl.live.apply.state.making',
  [NOT_STARTED]: 'mrl.105058',
  [LIVE]: 'mrl.203070',
  [ENDED]: 'mrl.105074',
  [WAITING]: 'mrl.105078',
  [REFUSED]: 'mrl.202405',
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
