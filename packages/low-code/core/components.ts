import type { PageComponent } from '@/contracts/lowCode'
import { listOf } from './values/storedList'

/** A cell of a container, or the content of a tab. */
type Cell = PageComponent | PageComponent[] | { content?: PageComponent }

/** What stands in a container: in its cells, in its tabs, or in a component that the company has put together. */
export function childrenOf({ compAttr }: PageComponent): PageComponent[] {
  const cells = (compAttr?.childList ?? compAttr?.tabs ?? listOf<Cell>(compAttr?.default?.module)) as Cell[]
  return cells.flatMap((cell) => {
    if (Array.isArray(cell)) return cell.flat() as PageComponent[]
    if ('compName' in cell) return [cell as PageComponent]
    const { content } = cell as { content?: PageComponent | PageComponent[] }
    if (Array.isArray(content)) return content
    return content ? (content.compName ? [content] : childrenOf(content)) : []
  })
}
const isContainer = ({ compAttr }: PageComponent) => Boolean(compAttr?.childList || compAttr?.tabs)

/** Every component with its descendants, in the order of the page. */
export const allComponents = (components: PageComponent[] | undefined): PageComponent[] =>
  (components ?? []).flat().flatMap((component) => [component, ...allComponents(childrenOf(component))])

export interface CollectOptions {
  formComponentAsFormComponent?: boolean
  traversalFormComponent?: boolean
  subFormComponentAsFormComponent?: boolean
  traversalSubFormComponent?: boolean
  filterHiddenLayoutChildren?: (layout: PageComponent) => boolean
}

const KEEPERS = [
  'card-multiple',
  'tabs',
  'stage-container',
  'card-list',
  'calendar',
  'form-component',
  'sub-form-component',
  'carousel',
]
const SUB_FORMS = ['sub-form-component', 'sub-form-app']

/** In a form's cells: lists, base components, and whatever is told to keep its data on the page. */
const boundIn = (component: PageComponent): PageComponent[] =>
  childrenOf(component).flatMap((child) =>
    ['tablelist', 'card-list'].includes(child.compName) || child.type === 'base' || child.compAttr.useSaaSData
      ? [child]
      : boundIn(child),
  )

/**
 * The components that hold data. Mode 1: fields and forms; 2: also the containers of a card that declare a value of
 * their own; 3: also step containers.
 */
export function collectDataComponents(
  components: PageComponent[] | null | undefined,
  filter: (component: PageComponent) => boolean = () => true,
  mode: 1 | 2 | 3 = 1,
  options: CollectOptions = {},
): PageComponent[] {
  const inside = (component: PageComponent) => collectDataComponents(childrenOf(component), filter, mode, options)
  const formOf = (component: PageComponent, isKept = true, isEntered = true) => [
    ...(isKept ? [component] : []),
    ...(isEntered ? inside(component) : []),
  ]
  const collect = (component: PageComponent): PageComponent[] => {
    const { compName, type, compAttr } = component
    const stage = mode === 3 && compName === 'stage-container' ? [component] : []
    if (mode === 2 && KEEPERS.includes(compName) && compAttr.definedSaaSData)
      return [component, ...(['tabs', 'card-multiple'].includes(compName) ? inside(component) : [])]
    if (type === 'layout')
      return [...stage, ...(options.filterHiddenLayoutChildren?.(component) ? [] : inside(component))]
    if (compName === 'form-component')
      return [
        ...formOf(component, options.formComponentAsFormComponent, options.traversalFormComponent),
        ...(mode === 2 ? boundIn(component) : []),
      ]
    if (SUB_FORMS.includes(compName))
      return formOf(component, options.subFormComponentAsFormComponent, options.traversalSubFormComponent)
    return [...stage, ...(compName === 'select-activity' || filter(component) ? [component] : [])]
  }
  return (components ?? []).flat().flatMap(collect)
}

export const findComponentByUid = (uid: string, components: PageComponent[] | null | undefined): PageComponent | null =>
  allComponents(components ?? []).find(({ compAttr }) => compAttr?.uid === uid) ?? null

const ALSO_IN_CARDS = [
  'layout',
  'divide-line',
  'card-list',
  'timeselect',
  'datetime',
  'select',
  'radio',
  'checkbox',
  'number',
  'position-selector',
  'switch',
]
/** What the page designer lets nobody put into the cards of a list. */
export const isUnsupportedInCardList = ({ compName, type }: PageComponent): boolean =>
  compName === 'menu' || (type !== 'base' && !ALSO_IN_CARDS.includes(compName))
export const recursionComp = (component: PageComponent): boolean =>
  allComponents(childrenOf(component)).some(isUnsupportedInCardList)

const NOT_IN_SUB_FORMS = [
  'menu',
  'dynamic-page',
  'form-component',
  'sub-form-component',
  'date-period',
  'form-table',
  'audience-selector',
  'association-tags',
  'sync-branch',
]
/** What it lets into a sub-form. */
export function isSimpleFieldComponent(component: PageComponent): boolean {
  const { compName, type } = component
  if (JSON.stringify(component).includes('position-selector')) return false
  if (type === 'layout') return ['layout', 'divide-line'].includes(compName)
  return (type === 'base' || type === 'form') && !NOT_IN_SUB_FORMS.includes(compName)
}

// No page needs these yet.

export const collectContainerComponents = (
  components: PageComponent[] | null | undefined,
  filter: (component: PageComponent) => boolean = () => true,
): PageComponent[] => allComponents(components ?? []).filter((component) => isContainer(component) && filter(component))

const REPEATED = ['card-list', 'carousel', 'calendar']
/** Whether a component is drawn once for each item of a list. */
export function isInRepeatContainer({ compAttr }: PageComponent, components: PageComponent[]): boolean {
  return allComponents(components).some(
    (container) =>
      REPEATED.includes(container.compName) &&
      container.compAttr.uid !== compAttr.uid &&
      allComponents(childrenOf(container)).some((inner) => inner.compAttr.uid === compAttr.uid),
  )
}
