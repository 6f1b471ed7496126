import type { CompAttr, ConditionGroup, PageComponent } from '@/contracts/lowCode'
import { childrenOf } from './components'
import { checkShowRules } from './conditions'
import { contextOf, type LowCodePage } from './page'
import type { Place } from './place'

export type EditType = 'edit' | 'disabled' | 'showText'
export const EDIT_TYPES: readonly unknown[] = ['edit', 'disabled', 'showText']
const BY_RULES: readonly unknown[] = ['dynamicShow', 'dynamicHide']

/** Items of a list show their components each in its own way. */
function operatorOf({ operator, uid }: CompAttr, { belongInfo }: Place): string | undefined {
  const own = belongInfo?.operators?.[belongInfo.index]?.[uid]
  return own && !BY_RULES.includes(operator ?? '') ? own : operator
}

/** Whether a component is to be drawn; follows the values that its rules name. */
export function isHiddenByOperator({ compAttr }: PageComponent, page: LowCodePage, place: Place): boolean {
  const operator = operatorOf(compAttr, place)
  if (operator === 'hide') return true
  if (!operator || !BY_RULES.includes(operator)) return false
  const isShow = operator === 'dynamicShow'
  const rules = isShow ? compAttr.dynamicShowRules : compAttr.dynamicHideRules
  if (!rules?.items?.length) return isShow
  const holds = checkShowRules({ ...contextOf(page, { partVariable: place.partVariable }), rules })
  return isShow ? !holds : holds
}

interface RuledTab {
  key: string
  isHideByRule?: boolean
  rules?: ConditionGroup | null
}
/** Whether its rules take a tab away. */
export const isHiddenTab = ({ isHideByRule, rules }: RuledTab, page: LowCodePage): boolean =>
  Boolean(isHideByRule) && checkShowRules({ ...contextOf(page), rules })
/** What stands in tabs that aren't there now. */
export function inHiddenTabs(component: PageComponent, page: LowCodePage): PageComponent[] {
  const tabs = (component.compAttr.tabOptions ?? []) as RuledTab[]
  const gone = tabs.filter((tab) => isHiddenTab(tab, page)).map(({ key }) => String(key))
  return gone.length ? childrenOf(component).filter(({ compAttr }) => gone.includes(String(compAttr.tabKey))) : []
}

/** How a field stands: to be filled in, closed, or as plain text. */
export function editTypeOf(compAttr: CompAttr, place: Place): EditType {
  const operator = operatorOf(compAttr, place)
  const own = ([operator, compAttr.editType].find((type) => EDIT_TYPES.includes(type)) ?? 'edit') as EditType
  // "edit" as its operator opens it also in a closed container.
  return own === 'edit' && operator !== own ? (place.editType ?? own) : own
}

/** Without rights nobody is let through but for entries that ask for none. */
export function hasOperationRight(
  code: number | string | null | undefined,
  menuKey: string | undefined,
  path: string | undefined,
  rights: Record<string, (number | string)[]> = {},
): boolean {
  const asked = Number(code) === 5 ? 2 : Number(code)
  if (code === null || code === undefined || code === '' || asked === -1 || asked === 0) return true
  const allows = (codes: (number | string)[] | undefined) => Boolean(codes?.some((one) => Number(one) === asked))
  const entries = Object.entries(rights)
  if (!menuKey && !path) return entries.some(([, codes]) => allows(codes))
  if (path && entries.some(([key, codes]) => path.startsWith(key) && allows(codes))) return true
  return menuKey ? allows(entries.find(([key]) => key.startsWith(menuKey))?.[1]) : false
}
/** Whether the member may use an entry that carries this right. */
export const checkAuthType = (authType: number | string | null | undefined, rights?: LowCodePage['permissionsInfo']) =>
  hasOperationRight(authType, '', '', rights)
