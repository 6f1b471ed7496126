import { bus } from '@/common/bus'
import type { PageAction } from '@/contracts/lowCode'
import { hookKey, mrlPaaS } from '../mrlPaaS'
import type { ActionHandler } from './actions'
import type { CompEventManager } from './CompEventManager'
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
const EDIT_TYPES = ['edit', 'disabled', 'showText']

function setOperator(manager: CompEventManager, target: string, state: string): void {
  const { belongInfo } = manager.extraData
  // Only where the item holds the component: a button in a row may also mean one outside.
  if (belongInfo?.operators?.[0]?.[target] !== undefined)
    return bus.emit('itemCompOperatorChange', {
      page: manager.page,
      listUid: belongInfo.uid,
      fatherIndex: belongInfo.fatherBelongInfo?.index,
      index: belongInfo.index,
      targetUid: target,
      state,
    })
  const attr = manager.component(target)?.compAttr
  if (!attr) return
  attr.operator = state
  if (attr.editType !== undefined && EDIT_TYPES.includes(state)) attr.editType = state
}

/** Shows, hides, opens and closes for editing, reloads: whatever an action does to one component. */
export const setView: ActionHandler = (manager, action: PageAction) => {
  const { target, value, icon, data } = { ...(action.params as object), ...action } as Record<string, unknown>
  if (typeof target !== 'string' || typeof value !== 'string') return
  if (isHooked(value)) {
    const hook = mrlPaaS()[HOOKS[value]]?.[hookKey(manager.page, target)] as ((what: string) => void) | undefined
    return void hook?.(value)
  }
  if (value === 'switchPage')
    return bus.emit('dynamic-page-change', target, (data as PageAction | undefined)?.params?.targetPage)
  if (value !== 'changeIcon') return setOperator(manager, target, value)
  const component = manager.component(target)
  if (component) component.compAttr.value = icon
}
