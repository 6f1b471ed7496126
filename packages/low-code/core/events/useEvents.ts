import { inject } from 'vue'
import type { PageAction } from '@/contracts/lowCode'
import { usePage, type TrigFunc } from '../page'
import { usePlace } from '../place'
import { DESIGN } from '../view/design'
import { bindingsOf } from './bindings'
import { CompEventManager } from './CompEventManager'

/** Runs what the page's author has bound to events of the calling component; the item or form that it stands in goes along. */
export function useEvents(): {
  trigFunc: TrigFunc
  /** Runs a list that belongs to no event. */
  triggerActions: (actions: PageAction[] | undefined, extraData?: Parameters<TrigFunc>[2]) => Promise<void>
} {
  const page = usePage()
  const place = usePlace()
  const isDesigned = Boolean(inject(DESIGN, undefined))
  const trigFunc: TrigFunc = (eventType, actionModel, extraData, callbacks) => {
    if (isDesigned) return Promise.resolve()
    const { partVariable, belongInfo, layoutInfo, custom } = place
    return new CompEventManager(page).execute(
      eventType,
      bindingsOf(actionModel),
      { partVariable, belongInfo, layoutInfo, custom, ...extraData },
      callbacks,
    )
  }
  return {
    trigFunc,
    triggerActions: (actions, extraData) =>
      trigFunc('click', { actionData: [{ eventType: 'click', actions }] }, extraData),
  }
}
