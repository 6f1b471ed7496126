/*
 * Changes one component, chosen by `target`, in the way that `value` names: through a hook
 * registered for it, by showing another page inside it, by a new icon, or by an operator state. A
 * state goes over the bus when an item around the trigger holds the component, and straight onto
 * its attributes otherwise.
 */
import { bus } from '@/common/bus'
import type { PageAction } from '@/contracts/lowCode'
import { hookKey, mrlPaaS } from '../mrlPaaS'
import { EDIT_TYPES } from '../operators'
import type { ActionHandler, EventRun } from './action.types'
import { innerPage, type JumpTarget } from './jumps'
import type {} from './busEvents'

/** What lists and trees do themselves: the hooks that they have registered. */
const HOOKS = {
  refresh: 'resetTable',
  refreshAll: 'resetTable',
  checkAll: 'toggleList',
  cancelCheckAll: 'toggleList',
  refreshTree: 'resetTree',
  refreshAllTree: 'resetTree',
  switchToCheckMode: 'switchCompMode',
  switchToNoCheckMode: 'switchCompMode',
} as const
const isHooked = (value: string): value is keyof typeof HOOKS => value in HOOKS

function setOperator(manager: EventRun, target: string, state: string): void {
  // The item that holds the component, or the one around it: a button in a row may also mean one outside.
  let item = manager.extraData.belongInfo
  // Goes outwards until an item knows the target. For a button in an inner row that names a
  // component of the outer row, the event carries the outer row's `uid` and `index`. An empty
  // state still counts as known; only `undefined` goes on.
  while (item && item.operators?.[0]?.[target] === undefined) item = item.fatherBelongInfo
  if (item)
    return bus.emit('itemCompOperatorChange', {
      page: manager.page,
      listUid: item.uid,
      fatherIndex: item.fatherBelongInfo?.index,
      index: item.index,
      targetUid: target,
      state,
    })
  const component = manager.component(target)
  if (!component) return
  const { compAttr: attr } = component
  attr.operator = state
  // Other states leave `editType` as it was.
  if (EDIT_TYPES.includes(state) && attr.editType !== undefined) attr.editType = state
}

/** Shows, hides, opens and closes for editing, reloads: whatever an action does to one component. */
export const setView: ActionHandler = (manager, action: PageAction, payload) => {
  const { target, value, icon, data } = { ...(action.params as object), ...action } as Record<string, unknown>
  if (typeof target !== 'string' || typeof value !== 'string') return
  if (isHooked(value)) {
    const hook = mrlPaaS()[HOOKS[value]]?.[hookKey(manager.page, target)] as
      | ((what: string, from?: unknown) => void)
      | undefined
    const { belongInfo, partVariable } = manager.extraData
    // Several values share a hook, so `value` goes along to tell them apart.
    return void hook?.(value, belongInfo ? partVariable : undefined)
  }
  if (value === 'switchPage') {
    const { targetPage } = ((data as PageAction | undefined)?.params ?? {}) as { targetPage?: JumpTarget }
    if (!targetPage) return
    const holder = manager.component(target)
    if (holder) holder.compAttr.currentPage = innerPage(manager, targetPage, payload)
    return
  }
  // Whatever matched nothing above is taken for an operator state: a new kind of `value` has to be
  // handled before this line.
  if (value !== 'changeIcon') return setOperator(manager, target, value)
  const component = manager.component(target)
  if (component) component.compAttr.value = icon
}
