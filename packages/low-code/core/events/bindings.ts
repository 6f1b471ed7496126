import { readText } from '@/common/stored'
import type { ActionModel, EventBinding } from '@/contracts/lowCode'

/** What a component binds to its events; a damaged text binds nothing. */
export const bindingsOf = (model: ActionModel | undefined): EventBinding[] =>
  (typeof model === 'string' ? readText<{ actionData?: EventBinding[] }>(model, {}) : model)?.actionData ?? []
