import type { PageComponent } from '@/contracts/lowCode'
import { isSimpleFieldComponent, isUnsupportedInCardList, recursionComp } from '../../../core/components'

/** What travels with a drag, as texts: a flag counts only as "true". */
export interface DragPayload {
  /** "move": new, from the palette; "out": from the page itself; "layout": from a container. */
  animation: 'move' | 'out' | 'layout' | (string & {})
  component: PageComponent
  fromFormComponent?: boolean
  fromSubFormComponent?: boolean
}

const REPEATED = ['card-list', 'carousel', 'calendar']
const SUB_FORMS = ['sub-form-component', 'sub-form-app']
const FORMS = ['form-component', 'sub-form-component']
const CARD_CHECKED = ['card-list', 'layout', 'layout-index', 'position-container', ...FORMS]
const KNOWS_ITS_FORM = ['layout', 'layout-index', 'tabs', 'card-multiple']

/** Of kinds that only stand in forms. */
const ONLY_IN_FORMS: Record<string, string | undefined> = {
  'sub-form-component': '子表单组件只能存在表单组件内！',
  'sub-form-app': '子表单组件只能存在表单组件内！',
  'select-activity': '活动安排只能拖入表单组件内！',
  'assessment-rules': '考评规则只能拖入表单组件内！',
  'audience-selector': '受众组件只能拖入表单组件内！',
  'sync-branch': '同步分院只能拖入表单组件内！',
  'association-tags': '关联标签只能拖入表单组件内！',
}
const NOT_IN_FORMS = ['menu', 'dynamic-page', 'form-component', 'bottomNav', 'container-canvas']
/** What a form takes. */
const allowDragInfoFormComponent = ({ compName }: PageComponent) => !NOT_IN_FORMS.includes(compName)

const isInForm = (owners: PageComponent[]) => owners.some(({ compName }) => FORMS.includes(compName))

/** Whether the field belongs to another data object where it is dropped. `owners`: the containers around that place, the inner first. */
export function losesField(owners: PageComponent[], { fromFormComponent, fromSubFormComponent }: DragPayload): boolean {
  const { compName: target = '' } = owners[0] ?? {}
  if (FORMS.includes(target)) return !fromFormComponent || Boolean(fromSubFormComponent)
  if (KNOWS_ITS_FORM.includes(target)) return Boolean(fromFormComponent) !== isInForm(owners)
  return Boolean(fromFormComponent || (!owners.length && fromSubFormComponent))
}

/** A container can't stand in itself. */
export const isOnItself = (owners: PageComponent[], { component }: DragPayload): boolean =>
  owners.some(({ compAttr }) => compAttr.uid === component.compAttr.uid)

/** Why a component may not stand there; undefined where it may. `isPart`: on a component of the company's own, which knows no forms. */
export function refusalOf(
  owners: PageComponent[],
  { component }: Pick<DragPayload, 'component'>,
  isPart = false,
): string | undefined {
  const { compName } = component
  const { compName: target } = owners[0] ?? {}
  if (!target) return isPart ? undefined : ONLY_IN_FORMS[compName]
  if (CARD_CHECKED.includes(target) && owners.some((owner) => REPEATED.includes(owner.compName))) {
    if (isUnsupportedInCardList(component)) return '当前组件不支持拖入卡片列表组件'
    if (recursionComp(component)) return '当前组件内部存在不支持拖入卡片列表的组件'
  }
  if (isPart) return undefined
  const isInSubForm = owners.some((owner) => SUB_FORMS.includes(owner.compName))
  if (!FORMS.includes(target) && compName === 'form-component') return '表单组件不支持拖入布局组件中！'
  if (isInSubForm && !isSimpleFieldComponent(component)) return '子表单内不支持拖入该组件！'
  if (isInForm(owners)) return allowDragInfoFormComponent(component) ? undefined : '表单内不支持拖入该组件！'
  return compName === 'sub-form-app' ? '子表单只能拖入表单组件内！' : undefined
}
