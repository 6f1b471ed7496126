import type { PageAction } from '@/contracts/lowCode'
import type { ActionHandler } from './action.types'
import { bindingsOf } from './bindings'

/** A component that the company has made raises one of its own events towards the page that it stands on. */
export const setCompEvent: ActionHandler = (manager, { params, eventValue = params?.eventValue }: PageAction) => {
  const { model, around } = manager.extraData.custom ?? {}
  if (model && eventValue) return manager.raise(String(eventValue), bindingsOf(model), { custom: around })
}
