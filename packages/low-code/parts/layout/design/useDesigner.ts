import { inject, provide, reactive, toRaw, type InjectionKey } from 'vue'
import { bus } from '@/common/bus'
import { toast } from '@/common/feedback/feedback'
import type { PageComponent } from '@/contracts/lowCode'
import { allComponents } from '../../../core/components'
import type { LowCodePage } from '../../../core/page'
import { clearField } from './clearField'
import { addCopyComp, copyOf, readCopies, type CopyComps } from './copies'
import { isOnItself, losesField, refusalOf, type DragPayload } from './dropRules'

declare module '@/common/bus' {
  // What lies around the canvas may want to follow; nothing does yet.
  interface BusEvents {
    /** Another order of the components that stand on the page itself. */
    pageInforSortChange: []
    /** One of them is about to go, or one of a container. */
    deleteComponent: [list: PageComponent[], index: number]
  }
}

/** A place between the components of a list: before that one, or at the end. */
export interface Marker {
  list: PageComponent[]
  before?: PageComponent
}

/** What the canvas and all lists on it share while a page is designed. */
export interface Designer {
  page: LowCodePage
  selectedUid: string
  mouseenterUid: string
  /** The component on its way to another place. */
  dragStartUid: string
  marker?: Marker
  copies: CopyComps
  select: (component?: PageComponent) => void
  /** A drop at the marker, or at the end of the list. */
  drop: (owners: PageComponent[], list: PageComponent[], payload: DragPayload, tabKey?: string) => void
  deleteChild: (list: PageComponent[], component: PageComponent) => void
  qkCopyComponent: (list: PageComponent[], component: PageComponent) => void
  copyComponent: (component: PageComponent) => void
  /** Up or down by one place. */
  arrowClick: (direction: 'up' | 'down', list: PageComponent[], component: PageComponent) => void
}

const indexIn = (list: PageComponent[], component: PageComponent | undefined) =>
  list.findIndex((one) => toRaw(one) === toRaw(component))
const remove = (list: PageComponent[], component: PageComponent) => {
  const at = indexIn(list, component)
  if (at >= 0) list.splice(at, 1)
}
const listsIn = (components: PageComponent[]): PageComponent[][] => [
  components,
  ...allComponents(components).flatMap(({ compAttr }) => (compAttr.childList ?? []).filter(Array.isArray)),
]
/** What the author of a company's template has fixed. */
const isLocked = (component: PageComponent) =>
  allComponents([component]).some(({ compAttr }) => String(compAttr.undeletable) === 'true')

export function makeDesigner(
  page: LowCodePage,
  isDesktop = false,
  onSelect?: (component?: PageComponent) => void,
  /** No page: a component that the company puts together. */
  isPart = false,
): Designer {
  const designer: Designer = reactive<Designer>({
    page,
    selectedUid: '',
    mouseenterUid: '',
    dragStartUid: '',
    marker: undefined,
    copies: readCopies(),

    select(component) {
      designer.selectedUid = component?.compAttr.uid ?? ''
      onSelect?.(component)
    },
    drop(owners, list, payload, tabKey) {
      const { marker } = designer
      const isNew = payload.animation === 'move'
      // The one on the page moves as it is; what came as text is a copy.
      const standing = isNew
        ? undefined
        : allComponents(page.pageInfor).find(({ compAttr }) => compAttr.uid === payload.component.compAttr.uid)
      Object.assign(designer, { marker: undefined, dragStartUid: '' })
      if (!isNew && isOnItself(owners, payload)) return
      // Pages of "me" consist of canvases.
      if (!owners.length && page.query.useType === 'personal' && payload.component.compName !== 'container-canvas')
        return
      const refusal = refusalOf(owners, payload, isPart)
      if (refusal) return toast(refusal)

      const component = standing ?? payload.component
      if (marker?.before && toRaw(marker.before) === toRaw(component)) return
      if (!isPart && losesField(owners, payload) && clearField(component)) toast('已清除字段相关配置')
      for (const own of standing ? listsIn(page.pageInfor) : []) remove(own, standing!)
      component.compAttr.tabKey = tabKey
      const at = marker && toRaw(marker.list) === toRaw(list) ? indexIn(list, marker.before) : -1
      const place = at < 0 ? list.length : at
      list.splice(place, 0, component)
      if (!owners.length && component.compName === 'bottomNav') page.global = { ...page.global, paddingBottom: true }
      if (!owners.length && payload.animation === 'out') bus.emit('pageInforSortChange')
      // As the page holds it: what is set there is drawn.
      designer.select(list[place])
    },
    deleteChild(list, component) {
      if (isLocked(component)) return toast('容器内存在不可删除的组件')
      bus.emit('deleteComponent', list, indexIn(list, component))
      remove(list, component)
      designer.select()
    },
    qkCopyComponent(list, component) {
      list.push(copyOf(component))
      toast('复制成功')
    },
    copyComponent: (component) => toast(addCopyComp(designer.copies, component, isDesktop) ?? '复制成功'),
    arrowClick(direction, list, component) {
      const at = indexIn(list, component)
      const next = at + (direction === 'up' ? -1 : 1)
      if (next < 0) return toast('已经是最顶层啦')
      if (next >= list.length) return toast('已经是最底层啦')
      list.splice(at, 1)
      list.splice(next, 0, component)
    },
  }) as Designer
  return designer
}

const DESIGNER: InjectionKey<Designer> = Symbol('designer')
const OWNERS: InjectionKey<PageComponent[]> = Symbol('containers around a list')
export const provideDesigner = (designer: Designer): void => provide(DESIGNER, designer)
/** For lists: the designer, and the containers that they stand in, the inner first. */
export const useDesigner = (): { designer: Designer; owners: PageComponent[] } => ({
  designer: inject(DESIGNER)!,
  owners: inject(OWNERS, []),
})
export const provideOwner = (component: PageComponent): void => provide(OWNERS, [component, ...inject(OWNERS, [])])
